import { FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { single } from "../../../../single";
import { tricks } from "../../scope";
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
    else
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRogueBattleView, {
        isActiveOpen: false,
        // It comes while the floor is still being drawn, and waits behind what hides that.
        completeCallback: () =>
          FGUIManager.ins.bringForward(UINameConst.VQExploreLoadingView.uiName, false),
        // Without it there is neither a stick nor a way out.
        openErrorBack: () => tricks().isInRogue() && tricks().enterNormal(),
      });
  }

  clearAllHeroMoveEvt(): void {
    FakeJoyStickMgr.clearObjMoveEvt();
  }
}
