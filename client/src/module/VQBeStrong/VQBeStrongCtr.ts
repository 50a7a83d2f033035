import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { endingFight } from "../combat/fightFlow";
import type { FightSettlementData } from "../combat/FightSettlementData";
import { DontShowWarnMgr, WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQBeStrongDataMgr } from "./VQBeStrongDataMgr";

/** Of the player's own power. */
const WARNED_SHORTFALL = 0.3;

export interface IToStrongPower {
  okCallBack?: () => void;
  cancelCallBack?: () => void;
  /** Of a chapter boss fight. */
  datas?: readonly [difficultyId: number, starPosition: number];
}

/** Warns of a fight that is too hard, and opens the screen for a fight's end. */
export class VQBeStrongCtr {
  static get ins(): VQBeStrongCtr {
    return single(VQBeStrongCtr);
  }

  readonly dataMgr = VQBeStrongDataMgr.ins;

  constructor() {
    this.dataMgr.init();
    E.ins.event(EventName.GOGGLEDEBUG, this);
    E.ins.on(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, this, this.onOpenOrClose);
  }

  /** Runs `okCallBack` at once, or when the player has been warned and still wants to fight. */
  static openBeStrongWarn(
    targetPower: number,
    okCallBack?: () => void,
    cancelCallBack?: () => void,
    datas?: IToStrongPower["datas"],
  ): void {
    const power = DC.selfVo.combatPower;
    if ((targetPower - power) / power >= WARNED_SHORTFALL)
      VQBeStrongCtr.openToStrongView({ okCallBack, cancelCallBack, datas });
    else okCallBack?.();
  }

  static openToStrongView(data: IToStrongPower): void {
    if (!mayAdvise() || !DontShowWarnMgr.inst.isLayerNeedShow(WarnLayerEm.BeStrong))
      return data.okCallBack?.();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQToStrongPowerView, {
      args: data,
      showAni: enumWindowAniType.Scale,
      openErrorBack: () => data.cancelCallBack?.(),
    });
  }

  /**
   * A loss brings advice once the player can act on it, unless it has rewards to show, as the end of a
   * run through the labyrinth has. That view closes by itself.
   */
  private onOpenOrClose(opens: boolean, data?: FightSettlementData): void {
    const { VQFightSettlementView: plain, VQFightSettlementFailView: advice } = UINameConst;
    const advises = opens && data?.isWin === false && !data.reward?.length && mayAdvise();
    // One that stands in the way ends its own fight first. One that still loads hears nothing.
    FGUIManager.ins.closePanel(plain.uiName);
    if (advises || !FGUIManager.ins.getActivePanel(advice.uiName))
      FGUIManager.ins.closePanel(advice.uiName);
    if (!opens || !data) return;
    const options = { args: data, ...endingFight(() => data.endCallback?.()) };
    if (advises) FGUIManager.ins.createOrOpenPanel2(advice, options);
    else FGUIManager.ins.createOrOpenPanel2(plain, options);
  }
}

const mayAdvise = (): boolean => VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Faild);
