import { FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { single } from "../../../../single";
import { HolyBattle } from "../FakeHolyBattleMgr";
import { FakeJoyStickMgr } from "../FakeJoyStickMgr";

/** Hands the hero to the joystick, and brings up the labyrinth's screen. */
export class FakeRogueHeroMoveMgr {
  static get ins(): FakeRogueHeroMoveMgr {
    return single(FakeRogueHeroMoveMgr);
  }

  initSomeHeroMoveEvt(): void {
    const nothing = () => {};
    FakeJoyStickMgr.initObjMoveEvt(nothing, nothing);
    const view = HolyBattle.getRogueMainView();
    if (view) view.refreshObjs?.();
    else FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRogueBattleView, { isActiveOpen: false });
  }

  clearAllHeroMoveEvt(): void {
    FakeJoyStickMgr.clearObjMoveEvt();
  }
}
