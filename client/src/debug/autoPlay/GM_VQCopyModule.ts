/*
 * Goes through the kinds of daily levels in table order and plays or sweeps each until its entries
 * or its tries are used up. `nextKind` chooses, `checkLevels` opens the challenge view for that
 * kind, and `challenge` taps it and counts the try. Control returns to `onExecute` by timer, which
 * waits out fights and closes settlements. The flow ends as soon as `nextKind` finds nothing.
 */
import { MainBottomBtnEm } from "../../../message/enums";
import { timer } from "../../../../engine";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst as views } from "../../manager/FGUI";
import { VQDailyLevelMgr } from "../../module/VQDailyLevel/VQDailyLevelMgr";
import { VQFunctionOpenMgr } from "../../module/VQFunctionOpen/VQFunctionOpenMgr";
import { VQDailyLevelSettingTbl } from "../../tbl";
import { FlowModule, openView } from "./FlowModule";
import { GM_ViewUtil } from "./GM_ViewUtil";

const STEP_MS = 1000;
const NEXT_MS = 100;
/** A level that is too strong, or locked, uses up no entry. */
const MOST_TRIES = 3;

/** Uses up the day's entries of each kind of daily levels. */
export class GM_VQCopyModule extends FlowModule {
  readonly moduleName: string;
  /** The first look has been taken at the play page. */
  isInit = false;

  /** By kind, since its last entry was used. */
  private readonly tries = new Map<number, { dayCount: number; count: number }>();

  /** It fights each level, or sweeps it. */
  constructor(readonly isFight: boolean) {
    super();
    // `GM_ModuleMgr` keeps flows by name and ignores a name it already holds, so the two variants
    // need different names to be queued together.
    this.moduleName = isFight ? "GM_VQCopyModule" : "GM_VQCopyModule:sweep";
  }

  protected get progress(): unknown {
    // The tries are part of it, so a level that keeps being lost still counts as progress;
    // `MOST_TRIES` bounds it instead.
    return [this.isInit, VQDailyLevelMgr.ins.records, [...this.tries.values()]];
  }

  override onAdd(): void {
    super.onAdd();
    this.isInit = false;
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    E.ins.on(EventName.VQ_SET_PLAY_MAIN_PAGE_OPEND, this, this.checkLevels);
    // A play page that is open already sends no event. This call may end the flow at once, which
    // `GM_ModuleMgr` allows for before it calls `onExecute`.
    if (openView(views.VQPlayMain)) this.checkLevels();
  }

  onExecute(): void {
    // A settlement that was just tapped gets a step of time to close before anything else is
    // tried.
    if (this.closeSettlement() || FGUIManager.isFight()) return this.executeIn(STEP_MS);
    if (openView(views.VQDailyLevelChallengeView)) return this.challenge();
    if (openView(views.VQPlayMain)) return this.checkLevels();
    if (!this.nextKind()) return this.end();
    // First, since the page that opens may find the round over.
    this.executeIn(STEP_MS);
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Play);
  }

  override onRemove(): void {
    super.onRemove();
    this.closeSettlement();
    GM_ViewUtil.ins.fireEvent(openView(views.VQDailyLevelChallengeView)?.ui.m_blankBtn);
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, [MainBottomBtnEm.None]);
  }

  private onPanel(isOpen: boolean, name: string): void {
    if (isOpen && name === views.VQDailyLevelChallengeView.uiName) this.executeIn(STEP_MS);
  }

  private nextKind(): VQDailyLevelSettingTbl | undefined {
    const { records } = VQDailyLevelMgr.ins;
    return VQDailyLevelSettingTbl.getAllCfg().find((row) => {
      // A kind without a record has used no entry. One that has been tried three times at the same
      // `dayCount` is passed over.
      const hasEntry =
        (records[row.id]?.dayCount ?? 0) < VQDailyLevelSettingTbl.getMaxCount(row) &&
        (this.tries.get(row.id)?.count ?? 0) < MOST_TRIES;
      return hasEntry && VQFunctionOpenMgr.ins.isOpen(row.funid);
    });
  }

  /** Without an entry left, the day's round is over. */
  private checkLevels(): void {
    this.isInit = true;
    const next = this.nextKind();
    if (!next) return this.end();
    FGUIManager.ins.createOrOpenPanel2(views.VQDailyLevelChallengeView, { args: [next.id] });
    this.executeIn(STEP_MS);
  }

  private challenge(): void {
    const view = openView(views.VQDailyLevelChallengeView);
    if (!view) return;
    const { m_challengeBtn, m_sweepBtn, m_blankBtn } = view.ui;
    const { _info, _settingCfg, _type } = view;
    const dayCount = _info?.dayCount ?? 0;
    const tries = this.tries.get(_type);
    // The count belongs to one value of `dayCount`: two lost tries at 0 give 2, and once an entry
    // is used and `dayCount` is 1, it starts from 0 again.
    const count = tries?.dayCount === dayCount ? tries.count : 0;
    // Stored before the tap, so the third try already makes `nextKind` skip this kind. If the view
    // is still open after that, the next pass finds 3 here and closes it.
    this.tries.set(_type, { dayCount, count: count + 1 });
    if (
      count < MOST_TRIES &&
      (!_info || dayCount < VQDailyLevelSettingTbl.getMaxCount(_settingCfg))
    ) {
      GM_ViewUtil.ins.fireEvent(this.isFight ? m_challengeBtn : m_sweepBtn);
      return this.executeIn(STEP_MS);
    }
    GM_ViewUtil.ins.fireEvent(m_blankBtn);
    timer.once(NEXT_MS, this, this.checkLevels);
  }

  private closeSettlement(): boolean {
    const settlement = openView(views.VQFightSettlementView);
    GM_ViewUtil.ins.fireEvent(settlement?.ui.m_mask);
    // True if a settlement was found, even though the tap may have closed it by now.
    return settlement !== undefined;
  }
}
