import type { UIComponent } from "../../../../../../engine";
import { ActivityAction } from "../../../../../message/enums";
import type { Activity1Data } from "../../../../../message/game/ActivityMsg";
import type { LevelTab, MiniGameStage } from "../../../../../res/ui/VQMiniGame";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { MiniGameState, VQActivityMiniGameTbl } from "../../../../tbl";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { askToSkip, claimLevel, showSkipItem, showSolved } from "../../../mini-games/puzzles";
import { LevelClaim } from "../../../mini-games/rules";
import { ActivityPage, artOf, fillPurse } from "../../page/ActivityPage";
import { remainTime } from "../../page/remainTime";
import { VQActivityNet } from "../../VQActivityNet";
import type { VQActivityNode } from "../../VQActivityNode";

type Stage = Pick<
  MiniGameStage,
  "m_levels" | "m_place" | "m_reward" | "m_skip" | "m_timeBar" | "m_top"
>;

/**
 * An activity with a puzzle a day. The subclass lays out the level of `miniCFG` in `playLevel`, and
 * calls `claimSolved` once it is solved.
 */
export abstract class MiniGamePage<UI extends UIComponent & Stage> extends ActivityPage<UI> {
  protected override remainText = remainTime.short;
  /** The level on the table. */
  miniCFG: VQActivityMiniGameTbl | undefined;

  get node(): VQActivityNode {
    return this._node;
  }

  /** The level is solved, and `claimSolved` is yet to come: it stays on the table. */
  protected abstract readonly isDue: boolean;

  /** Lays out the level `miniCFG.gameid`, from its beginning. */
  protected abstract playLevel(): void;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_skip.onClick(this, this.jumpJump);
  }

  override onEnable(): void {
    // Whoever comes back to a solved level finds the one that has opened since.
    if (this.miniCFG && this.stateOf(this.miniCFG) === MiniGameState.Done) this.miniCFG = undefined;
    super.onEnable();
    E.ins.on(EventName.STOCK_CHANGED, this, this.refreshItem);
  }

  override refresh(node = this._node): void {
    if (node !== this._node) this.miniCFG = undefined;
    super.refresh(node);
  }

  refreshItem(): void {
    showSkipItem(this.ui.m_skip, this.miniCFG?.skipItem[0]);
  }

  /** Skips the level on the table, with the item or for its price. */
  jumpJump(): void {
    const level = this.miniCFG;
    if (!level || this.isDue || !this.canPlay(level)) return;
    askToSkip(level, (isPaid) => this.report(isPaid ? LevelClaim.Paid : LevelClaim.Skipped));
  }

  protected show(): void {
    const { ui, _node: node } = this;
    ui.m_place.url = artOf(node, "place");
    ui.m_top.visible = !this.pageCtrl && node.config.currencyBar > 0;
    if (ui.m_top.visible) fillPurse(ui.m_top, node);
    if (!this.miniCFG) this.choose(this.firstLevel());
    else this.showLevels();
  }

  /** The notice that the level is solved. Its button claims the level and leaves. */
  protected claimSolved(words: string): void {
    showSolved(words, () => this.report(LevelClaim.Solved));
  }

  private get levels(): VQActivityMiniGameTbl[] {
    return VQActivityMiniGameTbl.getCfgAll(Number(this._node.config.value));
  }

  private firstLevel(): VQActivityMiniGameTbl | undefined {
    const { levels } = this;
    const isOpen = (row: VQActivityMiniGameTbl) => this.stateOf(row) === MiniGameState.Playable;
    const level = levels.find(isOpen) ?? levels.at(0);
    if (level) return level;
    console.warn("当前为测试数据");
    return VQActivityMiniGameTbl.getCfgByGroup2Level(1, 1);
  }

  private stateOf(row: VQActivityMiniGameTbl): MiniGameState {
    return row.getState(this._activityData)[0];
  }

  private canPlay(row: VQActivityMiniGameTbl): boolean {
    const [state, days] = row.getState(this._activityData);
    if (state === MiniGameState.Locked) FloatEffect.upItems(`${days}天后开局`);
    else if (state === MiniGameState.Done) FloatEffect.upItems("这一局已经解开了");
    return state === MiniGameState.Playable;
  }

  private choose(level: VQActivityMiniGameTbl | undefined): void {
    this.miniCFG = level;
    this.showLevels();
    if (level) this.playLevel();
  }

  private showLevels(): void {
    this.ui.m_levels.setData(this.levels, (row, tab: LevelTab) => {
      tab.m_title.text = `第${row.day}天`;
      tab.m_state.selectedIndex = this.stateOf(row);
      tab.selected = row === this.miniCFG;
      tab.setClick(() => {
        if (row !== this.miniCFG && !this.isDue && this.canPlay(row)) this.choose(row);
        else this.showLevels();
      });
    });
    const level = this.miniCFG;
    const isDone = level !== undefined && this.stateOf(level) === MiniGameState.Done;
    this.ui.m_reward.show(level?.reward, { claimed: isDone });
    this.refreshItem();
  }

  private report(claim: LevelClaim): void {
    const [child] = this._activityData.children;
    const level = this.miniCFG;
    if (!child || !level) return;
    const { id } = this._node;
    const text = `${claim},${level.level}`;
    const isOpen = (data: Activity1Data) => level.getState(data)[0] === MiniGameState.Playable;
    // One that is done can be played again, for nothing.
    if (this.canPlay(level)) {
      if (claim === LevelClaim.Solved) claimLevel([id, child.cfgId, 1, text], isOpen);
      else VQActivityNet.ins.ActivityMSG(id, child.cfgId, ActivityAction.Take, text);
    }
    if (this.isOpening) this.onClosePanel();
  }
}
