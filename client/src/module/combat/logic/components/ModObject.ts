import type { StatModType } from "../types";
import { ModValues } from "./ModValue";

type NumberColumn<Row> = { [C in keyof Row]: Row[C] extends number | null ? C : never }[keyof Row];

/** A table row whose numbers a fight may change without touching the table. */
export class ModObject<Row> {
  private mods: ModValues<keyof Row> | undefined;

  constructor(readonly raw: Row) {}

  /** An empty cell is 0. */
  get(column: NumberColumn<Row>): number {
    return this.calc(column, (this.raw[column] as number | null) ?? 0);
  }

  calc(column: keyof Row, base: number): number {
    return this.mods ? this.mods.calc(column, base) : base;
  }

  mod(column: keyof Row, kind: StatModType, value: number): void {
    (this.mods ??= new ModValues()).mod(column, kind, value);
  }
}
