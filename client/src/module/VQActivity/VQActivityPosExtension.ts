import { VQActivityPos } from "../../../message/enums";
import { game } from "../../game";
import { VQActivity1Tbl, VQActivityPosExtensionTbl } from "../../tbl";
import { CAREER } from "./rules";

interface Extension {
  name: string;
  posArr: readonly number[];
  posArr2: readonly number[];
}

/** The entrances that gather others, and the names of all. */
export class VQActivityPosExtension {
  private static readonly rows = new Map<number, Extension>();

  static init(): void {
    VQActivityPosExtension.rows.clear();
    for (const { pos, name, posArr, posArr2 } of VQActivityPosExtensionTbl.getAllCfg())
      VQActivityPosExtension.rows.set(pos, { name, posArr, posArr2: posArr2 ?? [] });
  }

  static getCfg(pos: number): Extension | undefined {
    if (VQActivityPosExtension.rows.size === 0) VQActivityPosExtension.init();
    return VQActivityPosExtension.rows.get(pos);
  }

  static getName(pos: number): string | undefined {
    return (
      VQActivityPosExtension.getCfg(pos)?.name ?? VQActivity1Tbl.getCfgByClientByPos(pos)?.name
    );
  }

  /**
   * When the last of the gathered activities ends. That of the opening gifts counts only alone, and
   * what runs by each player's own calendar only visits the festival.
   */
  static getTimeByPos(pos: number): number {
    const { posArr = [], posArr2 = [] } = VQActivityPosExtension.getCfg(pos) ?? {};
    const ends = [...posArr, ...posArr2].map((child) => {
      const node = game.VQActivityManager?.ins.getNodeArrByPos(child).at(0);
      return { child, end: node && node.config.openType !== CAREER ? node.activityData.rT : 0 };
    });
    const isGifts = ({ child }: { child: number }) => child === VQActivityPos.KaiFuQingDian2026LB;
    const latest = (list: typeof ends) => Math.max(0, ...list.map(({ end }) => end));
    return latest(ends.filter((one) => !isGifts(one))) || latest(ends.filter(isGifts));
  }
}
