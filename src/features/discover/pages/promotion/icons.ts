import type { IconName } from '@/components/look/icons'

const icons: Record<string, IconName | undefined> = {
  'contact-filled': 'identification-badge-duotone',
  home: 'buildings-duotone',
  'arrow-up': 'trend-up-duotone',
  loop: 'arrows-clockwise-duotone',
  chat: 'chat-circle-dots',
}

/** Our icon for the name that an editor wrote. */
export const iconOf = (name: string) => icons[name] ?? 'seal-check-duotone'
