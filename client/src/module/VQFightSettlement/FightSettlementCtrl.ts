import { FunctionOpenType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { overFight } from "../combat/fightFlow";
import type { FightSettlementData } from "../combat/FightSettlementData";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";

/** Opens the screen for a fight's end. A loss brings advice once the player can act on it. */
export class FightSettlementCtrl {
  static get ins(): FightSettlementCtrl {
    return single(FightSettlementCtrl);
  }

  constructor() {
    E.ins.on(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, this, this.onOpenOrClose);
  }

  private onOpenOrClose(opens: boolean, data?: FightSettlementData): void {
    const { VQFightSettlementView: plain, VQFightSettlementFailView: advice } = UINameConst;
    // One that still stands ends its own fight first.
    for (const { uiName } of [plain, advice]) FGUIManager.ins.closePanel(uiName);
    if (!opens || !data) return;
    const openErrorBack = () => {
      VQFightMgr.isFighting = false;
      data.endCallback?.();
    };
    const options = { args: data, openErrorBack, ...overFight() };
    const advises = !data.isWin && VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Faild);
    if (advises) FGUIManager.ins.createOrOpenPanel2(advice, options);
    else FGUIManager.ins.createOrOpenPanel2(plain, options);
  }
}
