import { single } from "../../../single";

class Counts extends Map<number, Record<string, number | undefined>> {}

/** How many objects each reader has made in each room: the next takes the next entry of the room's table. */
export class WorldObjectCreateCount {
  static addAdd(reader: string, mapIndex: number): void {
    const counts = single(Counts);
    const made = WorldObjectCreateCount.get(reader, mapIndex) + 1;
    counts.set(mapIndex, { ...counts.get(mapIndex), [reader]: made });
  }

  static get(reader: string, mapIndex: number): number {
    return single(Counts).get(mapIndex)?.[reader] ?? 0;
  }

  static forget(mapIndex: number): void {
    single(Counts).delete(mapIndex);
  }

  static clear(): void {
    single(Counts).clear();
  }
}
