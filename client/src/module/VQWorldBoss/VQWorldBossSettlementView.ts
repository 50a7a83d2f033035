/*
 * Shows the outcome of a weighed blow: its damage, whether it is the day's best, the rewards and a
 * hint at what is left to win. The damage is read from the player's record, which must be up to
 * date when the panel opens; only the reward and the callback that ends the fight come as
 * arguments.
 */
import { SoundEnum } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { UI_VQWorldBossSettlementView } from "../../../res/ui/VQWorldBoss";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQWorldBossTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { holdPopups } from "../popup/besidePopups";
import { stagesAt } from "./rules";

/** `leave` ends a fight that still stands on the screen behind. */
type Args = [reward?: InventoryAddGS2C, leave?: () => void];

/** What the scale has shown. The way out leads back to the boss. */
export class VQWorldBossSettlementView extends FUIBase<UI_VQWorldBossSettlementView> {
  static override ui = UI_VQWorldBossSettlementView;
  override closesOnMask = false;

  private leave: (() => void) | undefined;

  override onAwake(): void {
    this.ui.m_btn_exit.onClick(this, this.onClosePanel);
  }

  override onEnable([reward, leave]: Args): void {
    holdPopups(this);
    const { ui } = this;
    const { lastHarm, dailyMaxHarm } = DC.selfVo.userWorldBossData;
    const pairs = ItemMgr.getItemArr(reward, true);
    this.leave = leave;
    ui.m_harm.text = StringUtils.convertNum(lastHarm);
    // The record already counts this blow, so a new best shows as equality: lastHarm 500 with
    // dailyMaxHarm 500 is a record. A blow of 0 is not, even on a day without any damage.
    ui.m_record.visible = lastHarm > 0 && lastHarm >= dailyMaxHarm;
    ui.m_best.visible = !ui.m_record.visible;
    ui.m_best.setVars({ best: StringUtils.convertNum(dailyMaxHarm) });
    ui.m_hint.text = pairs.length > 0 ? "新到的分量，各有一份" : hintFor(dailyMaxHarm);
    ui.m_rewards.show(pairs);
    SoundUtils.ins.playSoundById(SoundEnum.VQ_GET_REWARD_SOUND);
  }

  override onClosePanel(): void {
    this.endFight();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWorldBossView, { destroyOther: false });
    this.close();
  }

  override onDestroy(): void {
    this.endFight();
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
  }

  private endFight(): void {
    const { leave } = this;
    // Forgotten before it is called, because closing and destroying both come through here and the
    // fight must be ended only once.
    this.leave = undefined;
    leave?.();
  }
}

/** Without a new reward: beyond the last stage only the places are left to win. */
function hintFor(best: number): string {
  const row = VQWorldBossTbl.getCfg();
  // With stages at 10, 20 and 30, a best of 30 reaches 3 of 3 and is done, while 29 reaches 2. A
  // missing row counts as not done.
  const isDone = row !== undefined && stagesAt(row, best) === row.rewardStage.length;
  return isDone ? "今天的奖励都到手了，再重就是名次" : "今天更重一点，就有新的奖励";
}
