import { diagramAddress } from '../../pictures/pictures'

/** What learners have drawn to go with their texts. */
export const sketches = {
  network: diagramAddress('network', { tasks: 'A2,B4:A,C3:A,D5:BC' }),
  longNetwork: diagramAddress('network', { tasks: 'A1,B3:A,C5:A,D2:B,E4:CD' }),
}
