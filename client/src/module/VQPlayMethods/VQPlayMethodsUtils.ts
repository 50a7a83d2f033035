import { MainBottomBtnEm, PlayType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGamePanelTbl, VQGamePlayTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";

/** Opens a play's screen. With `isRemovePlayMain` the main screen leaves the hub first. */
export function goto(cfgId: number, _index?: number, isRemovePlayMain = false): void {
  if (!cfgId) return;
  if (!isRemovePlayMain && cfgId !== PlayType.Boom) return open(cfgId);
  const { VQPlayMain, VQPlayMainList } = UINameConst;
  for (const { uiName } of [VQPlayMain, VQPlayMainList]) FGUIManager.ins.closePanel(uiName);
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, [MainBottomBtnEm.None, () => open(cfgId)]);
}

/** A play has the name of its jump target. One that leads back to the hub is still to come. */
function open(cfgId: number): void {
  const play = VQGamePlayTbl.getCfg(cfgId);
  const target = VQGamePanelTbl.getAllCfg().find(({ name }) => name === play?.name);
  const [view, args] = target?.data ?? [];
  const isHub = !view || view === UINameConst.VQPlayMain.uiName;
  // A screen of the page itself opens over it.
  if (target?.mainv === MainBottomBtnEm[MainBottomBtnEm.Play] && !isHub)
    JumpView.openNamed(String(view), args);
  else if (target && !isHub) JumpView.jump(target.id);
  else FloatEffect.upItems(`“${play?.name ?? "玩法"}”还在筹备`);
}
