import { defineAsyncComponent } from 'vue'
import { KitError } from '@/kit/base/error'
import { setItem } from '@/kit/data/storage'
import { profile } from '@/kit/frame/profile'
import { request } from '@/kit/network/http'
import { levels, openLayer } from '@/kit/ui/layers'

export interface StoreProduct {
  title: string
  /** With its currency. */
  price: string
}

/** A payment that the store has taken. The phone keeps it, over restarts too, until the app finishes it. */
export interface Transaction {
  payment: { productid: string }
  transactionIdentifier: string
  transactionReceipt: string
}

const storageKey = 'kit:transactions'

const PurchaseSheet = defineAsyncComponent(() => import('@/kit/frame/sheets/PurchaseSheet.vue'))

function unfinished(): Transaction[] {
  try {
    const kept: Transaction[] = JSON.parse(localStorage.getItem(storageKey) ?? '[]')
    return kept.filter((each) => each?.payment?.productid)
  } catch {
    return []
  }
}

const keep = (transactions: Transaction[]) => void setItem(storageKey, JSON.stringify(transactions))

async function askStore<Model>(what: 'product' | 'buy', productid: string): Promise<Model> {
  const { data } = await request({ url: `https://store.example/store/${what}`, method: 'POST', data: { productid } })
  const model = (data as { model?: Model } | null)?.model
  if (!model) throw new KitError('the store does not sell this')
  return model
}

const appStore = {
  id: 'appleiap',

  requestProducts: (ids: string[]) => Promise.all(ids.map((id) => askStore<StoreProduct>('product', id))),

  /** Rejects when the learner declines. What is paid and still unfinished comes again, and costs nothing. */
  async requestPayment({ productid }: { productid: string }): Promise<Transaction> {
    const paid = unfinished().find(({ payment }) => payment.productid === productid)
    if (paid) return paid

    const product = await askStore<StoreProduct>('product', productid)
    const agrees = await openLayer<boolean>(PurchaseSheet, { product }, { z: levels.phone, ofPage: false }).answer
    if (!agrees) throw new KitError('requestPayment:fail cancel')
    const transaction = { ...(await askStore<Transaction>('buy', productid)), payment: { productid } }
    keep([...unfinished(), transaction])
    return transaction
  },

  restoreCompletedTransactions: async () => unfinished(),

  async finishTransaction({ transactionReceipt }: Transaction) {
    keep(unfinished().filter((each) => each.transactionReceipt !== transactionReceipt))
  },
}

export type PaymentChannel = typeof appStore

/** Only an iPhone has a store that sells inside apps. */
export const getPaymentChannels = async (): Promise<PaymentChannel[]> => (profile.platform === 'ios' ? [appStore] : [])
