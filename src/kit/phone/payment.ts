import { defineAsyncComponent } from 'vue'
import { KitError } from '@/kit/base/error'
import { newKey } from '@/kit/base/newKey'
import { setItem } from '@/kit/data/storage'
import { installedApp } from '@/kit/frame/apps/installedApp'
import { profile } from '@/kit/frame/profile'
import { request } from '@/kit/network/http'
import { topPage } from '@/kit/pages/stack'
import { levels, openLayer } from '@/kit/ui/layers'

export interface StoreProduct {
  title: string
  /** With its currency. */
  price: string
}

interface Payment {
  productid: string
  /** The app's own learner. Several may share a phone. */
  buyer?: number
}

/** A payment that the store has taken. The phone keeps it, over restarts too, until the app finishes it. */
export interface Transaction {
  payment: Payment
  transactionIdentifier: string
  transactionReceipt: string
}

/** Kept before the store is asked: by its key the store knows it again when a reply was lost, and charges once. */
type Wish = { key: string; payment: Payment } & Partial<Transaction>

const storageKey = 'kit:transactions'

const PurchaseSheet = defineAsyncComponent(() => import('@/kit/frame/sheets/PurchaseSheet.vue'))

function wishes(): Wish[] {
  try {
    const kept: Wish[] = JSON.parse(localStorage.getItem(storageKey) ?? '[]')
    return kept.filter((each) => each?.payment?.productid)
  } catch {
    return []
  }
}

/** False when the storage is full. */
const keep = (all: Wish[]) => setItem(storageKey, JSON.stringify(all))

const isPaid = (wish: Wish): wish is Wish & Transaction => Boolean(wish.transactionReceipt)

export async function askStore<Model>(what: 'product' | 'buy' | 'bought' | 'review', data: object): Promise<Model> {
  const { data: answer } = await request({
    url: `${installedApp.hosts.store}/store/${what}`,
    method: 'POST',
    data: { ...data },
  })
  const model = (answer as { model?: Model } | null)?.model
  if (!model) throw new KitError('the store does not sell this')
  return model
}

async function settle({ key, payment }: Wish, asking: Promise<Transaction>): Promise<Transaction> {
  const transaction = { ...(await asking), payment }
  keep(wishes().map((each) => (each.key === key ? { ...transaction, key } : each)))
  return transaction
}

/** What this learner has paid and the app hasn't finished, also where the store's reply was lost. */
async function unfinished(buyer?: number): Promise<Transaction[]> {
  const isOwn = ({ payment }: Wish) => !payment.buyer || payment.buyer === buyer
  const lost = wishes().filter((wish) => isOwn(wish) && !isPaid(wish))
  await Promise.allSettled(lost.map((wish) => settle(wish, askStore('bought', { key: wish.key }))))
  return wishes().filter(isOwn).filter(isPaid)
}

const appStore = {
  id: 'appleiap',

  requestProducts: (ids: string[]) =>
    Promise.all(ids.map((productid) => askStore<StoreProduct>('product', { productid }))),

  /** Rejects when the learner declines, and with "open" when the store's answer was lost. What is paid and still unfinished comes again, and costs nothing. */
  async requestPayment(payment: Payment): Promise<Transaction> {
    const { productid, buyer } = payment
    const page = topPage.value
    const paid = (await unfinished(buyer)).find((each) => each.payment.productid === productid)
    if (paid) return paid

    const product = await askStore<StoreProduct>('product', { productid })
    if (page !== topPage.value) throw new KitError('requestPayment:fail cancel') // who has left isn't asked for money
    const agrees = await openLayer<boolean>(PurchaseSheet, { product }, { z: levels.phone, ofPage: false }).answer
    if (!agrees) throw new KitError('requestPayment:fail cancel')
    const isSame = (wish: Wish) => wish.payment.productid === productid && wish.payment.buyer === buyer
    const wish = wishes().find(isSame) ?? { key: newKey(), payment }
    // Whoever can't be remembered must not pay: nothing would be left to get the goods with.
    if (!keep([...wishes().filter(({ key }) => key !== wish.key), wish]))
      throw new KitError('the storage is full', 'full')
    return settle(wish, askStore('buy', { ...payment, key: wish.key })).catch(() => {
      throw new KitError('nobody knows whether the store has charged', 'open')
    })
  },

  restoreCompletedTransactions: unfinished,

  async finishTransaction({ transactionReceipt }: Transaction) {
    keep(wishes().filter((each) => each.transactionReceipt !== transactionReceipt))
  },
}

export type PaymentChannel = typeof appStore

/** Only an iPhone has a store that sells inside apps. */
export const getPaymentChannels = async (): Promise<PaymentChannel[]> => (profile.platform === 'ios' ? [appStore] : [])
