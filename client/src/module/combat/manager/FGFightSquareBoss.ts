/** A boss of the square, on screen and in the background. He is a row of the main levels. */
import { eTeamtype } from "../../../../message/enums";
import type { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQMainLevelTbl } from "../../../tbl";
import { isSceneInFront } from "../../fakeWorld/isSceneSeen";
import { GetNewFrom } from "../../VQFly/GetNewFrom";
import { VQFlyMgr } from "../../VQFly/VQFlyMgr";
import { showFightSettlement } from "../fightFlow";
import { makeLevelFightSettlementData } from "../FightSettlementData";
import { type ServerWorldOptions, WorldFlags } from "../world/BattleWorld";
import { WorldFightSign } from "../WorldFightSign";
import { BGFight } from "./BGFight";
import { FGFight, levelOptions, rewardOf } from "./FGFight";
import { applyReward, decodeFightSquareBoss, type FightReply, parseReward } from "./fightReplies";

/**
 * Its end comes in steps: `showEnd` keeps the closing reply, and the settlement follows at once or
 * after the level-up window has closed. `refreshReward` books the reward as the settlement opens;
 * `handleFightSquareBossEnd` shows it only after `leave`.
 */
export class FGFightSquareBoss extends FGFight {
  readonly type = eTeamtype.squareBoss;

  protected override readonly decode = decodeFightSquareBoss;

  /**
   * Set only while a closing reply waits for its settlement. It is cleared before anything is
   * booked, so a second call finds nothing and cannot book the reward twice.
   */
  private endMsg: FightReply | undefined;

  /**
   * Hears of other panels too, and of openings, so it stays registered until the level-up window
   * itself closes.
   */
  onCloseUICB(isOpen: boolean, name: string): void {
    if (isOpen || name !== UINameConst.VQTipsLvUpView.uiName) return;
    E.ins.off(EventName.OPEN_CLOSE_PANEL, this, this.onCloseUICB);
    this.letMeSeeSeeShowNoShow();
  }

  /** The settlement first; the drops fall when the square is back. */
  letMeSeeSeeShowNoShow(): void {
    const msg = this.endMsg;
    if (!msg) return;
    this.endMsg = undefined;
    const data = makeLevelFightSettlementData(this.cfgID, Boolean(msg.isWin), () => {
      this.leave(msg);
      handleFightSquareBossEnd(msg);
    });
    // Runs also for a fight that the player opened himself, where the base would skip it. After a
    // loss, or with auto exploration off, it returns without a timer.
    this.goOnByItself(msg);
    showFightSettlement({ ...data, reward: rewardOf(refreshReward(msg)) });
  }

  protected worldOptions(): ServerWorldOptions {
    const options = levelOptions(this.cfgID);
    // Added to the level's own flags, not put in their place. It belongs with `inBackground`,
    // which `onCancelled` asks for a successor when the player has gone back.
    const flags = (options.flags ?? WorldFlags.None) | WorldFlags.CanBack;
    return { ...options, fightSign: WorldFightSign.SquareBoss, flags };
  }

  protected override inBackground(): BGFightSquareBoss {
    return new BGFightSquareBoss(this.cfgID, this.guid);
  }

  protected override showEnd(msg: FightReply): void {
    // Stored before the branch, since both ways read the reply from the field.
    this.endMsg = msg;
    if (FGUIManager.ins.getActivePanel(UINameConst.VQTipsLvUpView.uiName))
      E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onCloseUICB);
    else this.letMeSeeSeeShowNoShow();
  }
}

/**
 * The same boss without a settlement: the reward is booked and shown in one go. Row and guid pass
 * unchanged between the two classes, so the fight can change sides either way.
 */
export class BGFightSquareBoss extends BGFight {
  readonly type = eTeamtype.squareBoss;
  readonly title = "广场首领";
  /**
   * The base constructor has set `cfgID` before this initializer runs.
   */
  readonly subTitle = VQMainLevelTbl.getCfg(this.cfgID)?.name ?? "";

  protected override readonly decode = decodeFightSquareBoss;

  protected override inForeground(): FGFightSquareBoss {
    return new FGFightSquareBoss(this.cfgID, this.guid);
  }

  /** Like the exploration's other gains it does not rise over the words of an open window. */
  protected override settle(msg: FightReply): void {
    // Booked whatever stands in front; only the floating words depend on the scene.
    const reward = refreshReward(msg);
    if (isSceneInFront()) DC.floatInv2(reward);
    handleFightSquareBossEnd(msg);
  }
}

/** Shows what `refreshReward` books. An artifact's showcase leads to the boss's last words by itself. */
export function handleFightSquareBossEnd(msg: FightReply): InventoryAddGS2C | undefined {
  // Reads the reply anew and does not call `applyReward`, so `refreshReward` has to run as well;
  // both classes call it first.
  const reward = parseReward(msg.rewardStr);
  if (reward) {
    E.ins.event(EventName.INVENTORY_ADD_GS2C, [reward]);
    VQFlyMgr.inst.showSpecialItem(reward, GetNewFrom.VQDrop);
  }
  // A win without any reward also brings the last words, as the missing list counts like an empty
  // one.
  if (msg.isWin && !reward?.artifactArr.length) game.VQSquareDataMgr?.ins.showBossAfterDieDialog();
  return reward;
}

export function refreshReward(msg: FightReply): InventoryAddGS2C | undefined {
  return applyReward(msg.rewardStr);
}
