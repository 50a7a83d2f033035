/** The first animation of each quality of the great chest. */
const indexByQual: Record<number, number> = { 1: 1, 2: 4, 3: 7, 4: 10, 5: 13, 6: 16 };

export enum ChestState {
  Placed = 0,
  Opened = 1,
  Taken = 2,
}

export class ATUtils {
  static getNameByQual(qual: number, state: ChestState = ChestState.Placed): string {
    return `idle${String(indexByQual[qual] + state).padStart(2, "0")}_a`;
  }
}
