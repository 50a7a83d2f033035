import { VQGuildScienceTbl } from "../../tbl";
import { lineOf } from "./rules";

/** A "%" after the value: it is kept in hundredths. */
const PERCENT = /\{0\}%/;

/** What the line gives with this level, all lower ones included. */
export function effectText({ id, des }: VQGuildScienceTbl): string {
  const value = lineOf(id)
    .filter((one) => one <= id)
    .reduce((sum, one) => sum + (VQGuildScienceTbl.getCfg(one)?.effect[0][1] ?? 0), 0);
  return des.replace("{0}", `${PERCENT.test(des) ? value / 100 : value}`);
}
