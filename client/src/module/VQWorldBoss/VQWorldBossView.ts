/*
 * Shows the world boss with its skills, the attempts left, the day's best damage and the reward
 * stages, and starts the fights. Opening draws the boss from his table row; redraw covers what
 * depends on the player's record and runs again on VQ_WORLD_BOSS_UPDATE. A full fight closes this
 * view and goes to the combat manager, while a quick one goes through VQWorldBossMgr and opens the
 * settlement with its reward.
 */
import { NodeEvent, type Pointer } from "../../../../engine";
import { colours } from "../../../res/ui/VQCommon";
import { type StageItem, UI_VQWorldBossView } from "../../../res/ui/VQWorldBoss";
import { isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import {
  type ItemPair,
  VQMonsterGroupTbl,
  VQRaterewardRandomTbl,
  VQSkillClientTbl,
  VQWorldBossTbl,
} from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { StringUtils } from "../../utils/StringUtils";
import { isClickUI, showMonster } from "../../utils/VQViewUtils";
import { FGFightWorldBoss } from "../combat/manager/FGFightWorldBoss";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { monsterSkillLevel } from "../combat/world";
import { FloatEffect } from "../floatText/FloatEffect";
import { askPrice } from "../Tips/askPrice";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { monsterPicture } from "../VQDailyWanted/pictures";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { attemptPrice, attemptsLeft, DRAWN } from "./rules";
import { VQWorldBossMgr } from "./VQWorldBossMgr";

const BOSS_SCALE = 1.3;

/** The boss on his scale: attempts, the day's heaviest blow, and what it has reached. */
export class VQWorldBossView extends FUIBase<UI_VQWorldBossView> {
  static override ui = UI_VQWorldBossView;
  override blockOther = true;

  protected override readonly follows = [EventName.VQ_WORLD_BOSS_UPDATE];
  /** The second tap of a double one would take the next attempt, or say that none is left. */
  private readonly weighed = new MsgLock();

  private get row(): VQWorldBossTbl | undefined {
    return VQWorldBossTbl.getCfg();
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // whyNoAttempt is the gate of both buttons: an empty string lets the tap through, and any
    // other text is the notice shown in its place while the button is grey.
    offer(this, ui.m_fight, this.whyNoAttempt, this.onFightClick);
    offer(this, ui.m_quick, this.whyNoAttempt, this.onQuickClick);
    ui.m_addTimes.onClick(this, this.onAddClick);
    ui.m_rank.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWorldBossRankView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.on(NodeEvent.DOWN, this, this.onTouch);
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_fight.m_red, VQReddotConst.exploreMainBossWorldBoss);
  }

  override onEnable(): void {
    const { ui, row } = this;
    if (!row) {
      FloatEffect.upItems("世界boss表没有数据");
      return this.close();
    }
    ui.m_bossName.title = row.name;
    const group = VQMonsterGroupTbl.getCfg(row.fightId);
    // Takes the first id that is not 0, so empty slots in the group are passed over.
    const monsterId = group?.monster.find(Boolean);
    if (!group || !monsterId) return;
    ui.m_boss.url = monsterPicture(monsterId);
    // Emptied first, or another opening of the same view would add a second model to the one
    // already there.
    ui.m_stage.removeChildren(true);
    // Not awaited: the rest of the view is filled while the model loads.
    void showMonster(monsterId, ui.m_stage, BOSS_SCALE);
    ui.m_skills.setData(row.skillIcon, (skillId, cell) => {
      cell.m_icon.icon = VQSkillClientTbl.getCfg(skillId)?.getSkillIcon() ?? "";
      cell.setClick(() => {
        const tip = FGUITipsManager.ins.getData(EventName.VQ_SKILL_DESC_TIP);
        Object.assign(tip, { skillId, lv: monsterSkillLevel(group.monsterLevel), isMe: false });
        tip.show();
      });
    });
    this.redraw();
    // Only on opening and not in redraw, so an update leaves the list where the player has
    // scrolled it.
    this.showNextStage();
  }

  protected override redraw(): void {
    const { dailyCount, dailyMaxHarm } = DC.selfVo.userWorldBossData;
    this.ui.m_btnStyle.selectedIndex = Number(dailyCount > 0);
    this.ui.m_bestScore.setVars({ score: StringUtils.convertNum(dailyMaxHarm) });
    this.refreshTimes();
    this.refreshProgress();
  }

  private refreshTimes(): void {
    const { ui, row } = this;
    if (!row) return;
    const { userWorldBossData: day } = DC.selfVo;
    const count = attemptsLeft(row, day);
    // More can be bought only when the free attempts are used up and purchases remain. With
    // freeTime 3 and payTime 2 the button is hidden at 2 used, shown at 3, and hidden again after
    // the second purchase.
    ui.m_addTimes.visible = day.dailyCount >= row.freeTime && day.dailyBuyCount < row.payTime;
    // The total stays the free number even when the count comes from a bought attempt.
    ui.m_times.setVars({ count, total: row.freeTime });
  }

  private refreshProgress(): void {
    const { row } = this;
    if (!row) return;
    const { reward, rewardStage } = row;
    if (reward.length !== rewardStage.length) console.error("reward和rewardStage数量不一致", row);
    // Stages beyond the last reward are cut off, so reward[at] exists for each cell: 5 stages with
    // 4 rewards show 4.
    const stages = rewardStage.slice(0, reward.length);
    const { m_rewards: list } = this.ui.m_rewards;
    // The first stage gets 0 as the one before it, and the last gets undefined as the one after;
    // showStage draws both ends by these values.
    list.setData(stages, (need, cell, at) =>
      showStage(cell, reward[at], need, stages[at - 1] ?? 0, stages[at + 1]),
    );
  }

  private showNextStage(): void {
    const { rewardStage = [] } = this.row ?? {};
    const { dailyMaxHarm } = DC.selfVo.userWorldBossData;
    const next = rewardStage.findIndex((need) => need > dailyMaxHarm);
    // Neither the first two stages nor -1, when all are reached, move the list.
    if (next > 1) this.ui.m_rewards.m_rewards.scrollToView(next);
  }

  private whyNoAttempt(): string {
    const { row } = this;
    // A missing row counts as having no attempt, so neither button acts without one.
    return row && attemptsLeft(row, DC.selfVo.userWorldBossData) > 0 ? "" : "挑战次数不足";
  }

  private onFightClick(): void {
    const { row } = this;
    // The quick attempt on its way may be the last one, and its weight is shown next.
    if (isAsking(VQWorldBossMgr.ins)) return;
    if (!row) return;
    VQServerCombatMgr2.ins.begin(new FGFightWorldBoss(row.id));
    this.close();
  }

  private onAddClick(): void {
    // This price is only for the question. buyAttempt works it out again from the record when the
    // player agrees, and checks there that it can be paid.
    const price = this.row && attemptPrice(this.row, DC.selfVo.userWorldBossData);
    askPrice(price, "今天多过一次秤，斤两算进周榜", WarnLayerEm.WorldBossAttempt, () =>
      VQWorldBossMgr.ins.buyAttempt(),
    );
  }

  private onQuickClick(): void {
    if (this.weighed.isLock) return;
    this.weighed.addLock();
    VQWorldBossMgr.ins.quickFight((reward) =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWorldBossSettlementView, {
        args: [reward],
        destroyOther: false,
      }),
    );
  }

  /** A touch elsewhere closes what a stage may bring. */
  private onTouch({ stageX: x, stageY: y }: Pointer): void {
    // Runs over all cells, so opening one stage's box closes another's. A touch on the cell or on
    // its m_bg keeps that box open.
    for (const cell of this.ui.m_rewards.m_rewards.cells)
      if (!isClickUI(x, y, cell) && !isClickUI(x, y, cell.m_bg)) cell.m_rewardG.visible = false;
  }
}

/** The bar runs on from stage to stage, half of it before and half behind each one. */
function showStage(
  cell: StageItem,
  [key, amount]: VQWorldBossTbl["reward"][number],
  need: number,
  before: number,
  after: number | undefined,
): void {
  const { dailyMaxHarm: harm } = DC.selfVo.userWorldBossData;
  // How far the harm has come between two marks, held within 0 and 1, so a bar is empty before its
  // stretch and full behind it.
  const share = (from: number, to: number) => Math.min(Math.max((harm - from) / (to - from), 0), 1);
  const halfway = (before + need) / 2;
  cell.m_pro1.max = cell.m_pro2.max = 1;
  // With stages at 100, 200 and 400 and a harm of 170, the second cell fills (170 - 150) / 50 =
  // 0.4 here. The first cell has none before it to share with, so it takes the whole way from 0: a
  // harm of 50 gives 0.5.
  cell.m_pro1.value = before === 0 ? share(0, need) : share(halfway, need);
  cell.m_pro2.visible = after !== undefined;
  // The other half of the stretch to the next stage: between 200 and 400 this bar fills from 200
  // to 300, and the next cell's first bar goes on from 300 to 400.
  cell.m_pro2.value = after === undefined ? 0 : share(need, (need + after) / 2);
  cell.m_score.text = StringUtils.convertNum(need);
  cell.m_state.selectedIndex = Number(harm >= need);
  cell.m_rewardG.visible = false;
  // For a drawn reward the second number is no amount but the id of the row it is drawn from. If
  // that row is missing, the entry is shown like a plain item.
  const drop = key === DRAWN ? VQRaterewardRandomTbl.getCfg(amount) : undefined;
  cell.m_isDrawn.selectedIndex = Number(drop !== undefined);
  if (!drop) cell.m_reward.show([[key, amount]], { claimed: harm >= need });
  cell.m_box.tint = harm >= need ? colours.inTheDark : "#FFFFFF";
  cell.m_box.setClick(() => {
    cell.m_rewardG.visible = true;
    // What may come has no number.
    cell.m_list.show(drop?.reward.map(([item]): ItemPair => [item, 0]));
  });
}
