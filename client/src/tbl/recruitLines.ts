import { chance } from "../../../engine/core";
import { type Sheet, sheet } from "./accessor";
import type { Base, RowClass } from "./Base";

export interface RecruitLines<R extends Base> extends Sheet<R, number> {
  readonly maxId: number;
  /** The line of that id, or a random one. */
  getCfg(id: number): R | undefined;
}

/** The base of a sheet of recruiting lines, whose ids run from 1 without gaps. */
export function recruitLines<R extends Base & { id: number }>(
  rowClass: RowClass<R>,
  asksForAny = (id: number) => !id,
): RecruitLines<R> {
  const lines = sheet(rowClass, "id");
  const maxId = () => Math.max(0, ...lines.rows.map((row) => row.id));
  const getCfg = (id: number) => lines.DIC?.get(asksForAny(id) ? chance.int(1, maxId()) : id);
  Object.defineProperty(lines, "maxId", { get: maxId });
  return Object.assign(lines, { getCfg }) as Sheet<R, number> as RecruitLines<R>;
}
