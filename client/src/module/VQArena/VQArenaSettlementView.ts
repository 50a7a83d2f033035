/*
 * Shows how an arena fight ended: both fighters, the change of score and rank, the rewards, and
 * after a win the opening box. All of it comes from `VQFightMgr.arenaData`, read once on opening,
 * so later updates do not alter it. The tiers before and after are kept to decide on the way out
 * whether a rise is celebrated. `onClosePanel` opens the arena and what follows from a rise;
 * `onDestroy` only tidies up, and so also serves a window that is swept away.
 */
import type { Skeleton } from "../../../../engine";
import { enumArenaType } from "../../../message/enums";
import type { ArenaFightEnd } from "../../../message/game/ArenaMsg";
import { UI_VQArenaSettlementView } from "../../../res/ui/VQArena";
import { onDark } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQArenaGroupTbl } from "../../tbl";
import { playSk, showLocalPlayer, showPlayer, showSK } from "../../utils/VQViewUtils";
import { entriesOf, type RewardEntry } from "../item/RewardEntry";
import { VQCommonIcon } from "../item/VQCommonIcon";
import { holdPopups } from "../popup/besidePopups";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { endSound } from "../VQFightSettlement/endSound";
import { ArenaMgr } from "./ArenaMgr";

const FIGURE_SCALE = 1.15;
/** The prize's box: it rests, is knocked at, and opens. */
const HAND_URL = "dynamic/skin/prop/chest3";
/**
 * Played one after the other in this order, each after the former has ended.
 */
const HAND_ANIMATIONS = ["idle1_a", "idle2_a", "idle3_a", "idle4_a"];

/** The outcome of an arena fight. Its end leads back to the arena. */
export class VQArenaSettlementView extends FUIBase<UI_VQArenaSettlementView> {
  static override ui = UI_VQArenaSettlementView;
  override closesOnMask = false;

  private arenaType = enumArenaType.common;
  /** Tiers by number. */
  private lastDuan = 0;
  private duan = 0;
  private hand: Skeleton | undefined;
  /**
   * One icon for each list cell, kept so that filling the list again reuses it instead of building
   * another on the same `m_item`.
   */
  private readonly icons = new Map<object, VQCommonIcon>();

  private get isDuanUp(): boolean {
    return this.duan > this.lastDuan;
  }

  override onAwake(): void {
    this.ui.m_btn_exit.onClick(this, this.onClosePanel);
  }

  override onEnable(): void {
    holdPopups(this);
    const end = VQFightMgr.arenaData;
    // Without a result nothing is filled in, and both tiers stay at 0, so no rise is found on
    // closing.
    if (!end) return;
    this.arenaType = end.arenaType;
    // The score before the fight is worked out backwards: 1010 after a gain of 20 was 990. If a
    // tier began at 1000, `isDuanUp` would be true.
    this.lastDuan = groupOf(end.score - end.scoreChange);
    this.duan = groupOf(end.score);
    this.showSides(end);
    this.showRewards(end);
    // Chosen here because the sound depends on the outcome.
    this.openSoundId = endSound(end.win);
    if (end.win) void this.showHand();
  }

  /** It tells of the fight that has ended. */
  protected override redraw(): void {}

  async playHand(): Promise<void> {
    for (const animation of HAND_ANIMATIONS) {
      // Asked before each animation, since the window may be destroyed during the wait;
      // `onDestroy` then clears `hand`, and the sequence ends.
      if (!this.hand || this.hand.destroyed) return;
      await playSk(animation, this.hand);
    }
  }

  /** After a rise of the tier: the rewards for whoever reaches one for the first time. */
  onShowFirstReward(): void {
    if (!this.isDuanUp) return;
    // Goes by the player's present score and not by the fight's. Lower tiers count too, so a gift
    // left unclaimed earlier also opens the window.
    const { score, duanReward } = DC.selfVo.arenaData;
    const group = groupOf(score);
    // Tiers are compared by `group`, but claimed gifts are recorded by row `id`; the two must not
    // be mixed up.
    const due = VQArenaGroupTbl.getAllCfg().filter(
      (row) => row.group <= group && !duanReward.includes(row.id),
    );
    if (due.length > 0)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaFirstRewardView, { args: 1 });
  }

  /** Only the player's own way out leads on: a window that is swept away opens no other. */
  override onClosePanel(): void {
    // The result is given up here, so what is needed afterwards comes from the fields:
    // `arenaType`, `lastDuan` and `duan`.
    VQFightMgr.arenaData = null;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaMainView, {
      args: [this.arenaType, true],
      destroyOther: false,
    });
    this.onShowFirstReward();
    // Opened after the arena and the gifts, with the old tier first and the new one second, as
    // that window takes them apart.
    if (this.isDuanUp)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaLevelUpShowView, {
        args: [this.lastDuan, this.duan],
      });
    this.close();
  }

  override onDestroy(): void {
    // Cleared again for the ways out that do not pass through `onClosePanel`. The event below is
    // likewise raised on each destruction, not only after the player's own exit.
    VQFightMgr.arenaData = null;
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
    this.hand?.dispose();
    this.hand = undefined;
  }

  private showSides(end: ArenaFightEnd): void {
    const { ui } = this;
    const { opponent } = end;
    ui.m_result.selectedIndex = end.win ? 0 : 1;
    showFighter(ui.m_own, DC.selfVo.nickname, end.score, end.scoreChange);
    showFighter(ui.m_rival, opponent.nickname, opponent.arenaScore, end.opponentScoreChange);
    void showLocalPlayer(ui.m_own.m_pos, FIGURE_SCALE);
    void showPlayer(ui.m_rival.m_pos, ArenaMgr.inst.lookOf(opponent), FIGURE_SCALE).then(
      (figures) => {
        // Mirrors the opponent by turning the sign, which keeps the size of the scale.
        for (const figure of figures) figure.scaleX = -figure.scaleX;
      },
    );
    const climbed = end.lastRank > 0 && end.rank < end.lastRank;
    ui.m_rank.text = climbed
      ? `全服第${end.lastRank}名 → 第${end.rank}名`
      : end.rank > 0
        ? `全服第${end.rank}名`
        : "还没上榜";
    ui.m_tier.title = VQArenaGroupTbl.getCfgByScore(end.score)?.name ?? "";
  }

  /**
   * `invArr` holds the prize first and the card's reward second, the same place that the card
   * window reads. The card's entries are marked so that their cells can be hidden.
   */
  private showRewards({ invArr: [prize, card] }: ArenaFightEnd): void {
    const entries: RewardEntry[] = [
      ...entriesOf(prize),
      ...entriesOf(card).map((entry) => ({ ...entry, isextra: true })),
    ];
    this.ui.m_list_reward.setData(entries, (entry, cell) => {
      const icon = this.icons.get(cell) ?? new VQCommonIcon(cell.m_item);
      this.icons.set(cell, icon);
      icon.setData(entry, true);
      // The card has shown it: here it would leave a gap beside the prize.
      cell.visible = !entry.isextra;
    });
  }

  private async showHand(): Promise<void> {
    this.hand = await showSK(HAND_URL, this.ui.m_hand);
    // Waits for the box to be loaded, as `playHand` returns at once while `hand` is undefined.
    await this.playHand();
  }
}

type Fighter = UI_VQArenaSettlementView["m_own"];

/**
 * The sign decides words and color together: 12 becomes +12 in the gain color, -8 stays -8 in the
 * lacking one, and 0 reads 没变.
 */
function showFighter(box: Fighter, name: string, score: number, change: number): void {
  box.m_name.text = name;
  box.m_score.text = `${score}分`;
  box.m_change.set({
    text: change > 0 ? `+${change}` : change < 0 ? String(change) : "没变",
    color: change > 0 ? onDark.gain : change < 0 ? onDark.lacking : onDark.second,
  });
}

/**
 * Gives 0 where no tier matches the score, so that two results can be compared as plain numbers.
 */
function groupOf(score: number): number {
  return VQArenaGroupTbl.getCfgByScore(score)?.group ?? 0;
}
