import { VQActivityPos } from "../../../message/enums";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import type { ActivityPage } from "../VQActivity/page/ActivityPage";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityLinShouShiLianView } from "./hubViews";
import { VQActivityKaiFuQingDian2026View2 } from "./VQActivityKaiFuQingDian2026View2";

/** What the celebration's own icon opens. */
export class VQActivityKaiFuQingDianView extends VQActivityKaiFuQingDian2026View2 {
  override onEnable(): void {
    super.onEnable();
    showFestivalAt(VQActivityPos.KaiFuQingDian2026LB, this);
  }
}

/** What the icon of the beasts' games opens. */
export class VQActivityNuHaiXunZongView extends VQActivityLinShouShiLianView {
  override onEnable(): void {
    super.onEnable();
    showFestivalAt(VQActivityPos.NuHaiXunZong, this);
  }
}

/** These pages open without their activity, so they look for it themselves. */
function showFestivalAt(pos: VQActivityPos, page: ActivityPage): void {
  const isOpen = (node: { isOpenAt(time: number): boolean }) =>
    node.isOpenAt(ServerTime.serverTime);
  const node = VQActivityManager.ins.getNodeArrByPos(pos).find(isOpen);
  if (!node) {
    FloatEffect.upItems("未开启");
    return page.close();
  }
  node.bindPage(page);
  page.refresh(node);
}
