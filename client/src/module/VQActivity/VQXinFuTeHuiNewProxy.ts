import { CustomIndexEm, CustomKey, FunctionOpenType, VQActivityPos } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { type ItemPair, VQActivity2Tbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQActivityManager } from "./VQActivityManager";
import type { VQActivityNode } from "./VQActivityNode";
import { firstDayOf } from "./rules";

interface OfferEntry {
  pos: number;
  ft: number;
  /** The dot of gifts that the player has not seen. */
  rednew: string;
}

/** The offers of a new server: whether a position has any, and whether one of them is new. */
export class VQXinFuTeHuiNewProxy {
  static readonly map = new Map<number, OfferEntry>();

  static init(): void {
    const check = () => VQXinFuTeHuiNewProxy.checkNew();
    E.ins
      .once(EventName.SERVER_TIME_UPDATE, VQXinFuTeHuiNewProxy, () => {
        const { XinFuTeHui, XinFuTeHui3, XinFuTeHuiEncore } = VQActivityPos;
        for (const pos of [XinFuTeHui, XinFuTeHui3, XinFuTeHuiEncore])
          VQXinFuTeHuiNewProxy.map.set(pos, {
            pos,
            ft: FunctionOpenType.Activity,
            rednew: VQReddotConst.kaiFuTeHui,
          });
        check();
      })
      .on(EventName.FUNCTION_OPEN_INITED, VQXinFuTeHuiNewProxy, check)
      .on(EventName.FUNCTION_OPEN, VQXinFuTeHuiNewProxy, check)
      .on(EventName.PLAY_MSG_DATA, VQXinFuTeHuiNewProxy, check)
      .on(EventName.VQ_ROLE_GRADE_CHANGED, VQXinFuTeHuiNewProxy, check)
      .on(EventName.ON_EVERY_DAY, VQXinFuTeHuiNewProxy, check)
      .on(EventName.ACTIVITY_DATA_CHANGE, VQXinFuTeHuiNewProxy, check);
  }

  static checkOpen(entry?: OfferEntry): boolean | undefined {
    if (!entry) return undefined;
    return (
      VQFunctionOpenMgr.ins.isOpen(entry.ft) && VQActivityManager.ins.isOpenByActivityPos(entry.pos)
    );
  }

  /** Of several activities the offer's own is the one whose page says so. */
  static getNode(nodeArr: readonly VQActivityNode[]): VQActivityNode | undefined {
    if (nodeArr.length <= 1) return nodeArr[0];
    return nodeArr.find(({ config }) => config.clientkey.toLowerCase().includes("tehui"));
  }

  /** Also once the player has seen some. */
  static checkNew(): void {
    const counts = new Map<string, number>();
    for (const entry of VQXinFuTeHuiNewProxy.map.values()) {
      const nodes = VQActivityManager.ins.getNodeArrByPos(entry.pos);
      const isNew = VQXinFuTeHuiNewProxy.checkOpen(entry) && hasNewOffer(nodes);
      counts.set(entry.rednew, (counts.get(entry.rednew) ?? 0) + Number(isNew));
    }
    for (const [name, count] of counts) VQReddotManager.ins.setReddotCount(name, count);
  }
}

/** Until a row is sold; it is new on that day. */
export const daysToWait = (row: VQActivity2Tbl, { activityData }: VQActivityNode): number =>
  firstDayOf(row) - DateUtil.getOpenDay(activityData.sT);

/** The key of an offer in the list of those that the player has seen. */
export const offerKey = (cost: readonly ItemPair[] | null): string =>
  (cost ?? []).map((pair) => pair.join()).join("_");

function hasNewOffer(nodes: readonly VQActivityNode[]): boolean {
  const { VQXinFuTeHui } = CustomIndexEm;
  const seen = DC.getCustomData<string[]>(VQXinFuTeHui, CustomKey.VQXinFuTeHuiNewUnlock2) ?? [];
  const node = VQXinFuTeHuiNewProxy.getNode(nodes);
  return Boolean(
    node?.activityData.children.some(({ cfgId }) => {
      const row = VQActivity2Tbl.getCfg(cfgId);
      if (!row || (row.value ?? 0) > DC.selfVo.shipGrade || daysToWait(row, node) > 0) return false;
      return !seen.includes(offerKey(row.cost));
    }),
  );
}
