/** What the members have dug, a line at a time. */
import { eUnionLog } from "../../../message/enums";
import type { unionLog } from "../../../message/vq/unionData";
import { VQGuildWorldCaveMapTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { CaveLuck } from "./rules";

const LUCKY_CAT = 258;
const GOLDEN_PIG = 259;
/** So many are read at once. */
const LINES = 2;

export class CaveLog {
  logs: unionLog[] = [];
  /** Those on display, the newest first. */
  logList: (unionLog | undefined)[] = [];
  /** The next one to come. */
  showIndex = 0;

  collect(lines: readonly unionLog[]): void {
    this.logs = lines.filter(({ type }) => type === eUnionLog.cave);
    this.fill();
  }

  /** One line moves on. Behind the last it begins anew. */
  step(): void {
    if (this.logs.length <= LINES) return;
    this.logList.shift();
    this.logList.push(this.logs[this.showIndex]);
    this.showIndex++;
    this.fill();
  }

  get texts(): string[] {
    return this.logList.toReversed().map((entry) => (entry ? textOf(entry) : ""));
  }

  private fill(): void {
    if (this.showIndex > this.logs.length) {
      this.showIndex = 0;
      this.logList = [];
    }
    if (this.logList.length > 0) return;
    this.logList = this.logs.slice(0, LINES);
    this.showIndex = this.logList.length;
  }
}

/** The name comes first and may hold blanks. */
function textOf({ str }: unionLog): string {
  const [, name = str, map, x, y, luck] = /^(.*?) (\d+) (\d+) (\d+)(?: (\d+))?$/.exec(str) ?? [];
  if (Number(luck ?? 0) !== CaveLuck.None) {
    const item = Number(luck) === CaveLuck.Cat ? LUCKY_CAT : GOLDEN_PIG;
    return `天降好运，${name}挖到了${ItemMgr.getItemName(item)}`;
  }
  const gem = VQGuildWorldCaveMapTbl.getCfg(Number(map))?.getGemIndexByXY(Number(x), Number(y));
  return gem ? `${name}挖到了埋藏的宝石` : `${name}挖了挖,一无所获`;
}
