/*
 * Paints the hero under the title he wears, the properties his titles give, and a list of titles
 * filtered by tab. A subclass supplies the group to list and the container for the hero. Opening
 * runs the whole sequence, while a redraw leaves the hero's model alone. In both, new titles are
 * gathered into a shared set before the list is painted, since the cells read their mark from it.
 * Wearing a title is only requested here; the screen changes when the data does.
 */
import type { UIComponent } from "../../../../engine";
import { CustomIndexEm, TitleNoticeKind } from "../../../message/enums";
import { TitleNoticeMsg } from "../../../message/game/TitleMsg";
import type { TitleScreenParts, TitleItem } from "../../../res/ui/VQHeadTitle";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { TitleState, VQHeadTitleTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { ServerTime } from "../../utils/ServerTime";
import { showLocalPlayer } from "../../utils/VQViewUtils";
import { showProps } from "../VQProp/propText";
import { achievementOf, progressOf, titleProps } from "./rules/achievements";
import { VQHeadTitleCtr } from "./VQHeadTitleCtr";

/** The tab type of all groups. A group of the table is its tab type + 1. */
export const ALL_TITLES = 3;
const HERO_SCALE = 1.7;
const DAY_SECONDS = 86_400;

/** What both title screens do: the hero under his title, and a list to choose it from. */
export abstract class HeadTitleScreen<
  UI extends UIComponent & TitleScreenParts,
> extends FUIBase<UI> {
  override blockOther = true;

  protected override readonly follows = [
    EventName.VQ_TITLE_DATA_CHANGED,
    EventName.TITLE_DATA_CHANGED,
    EventName.VQ_HEADTITLE_DATA_CHANGE,
  ];

  /** Seen by this opening; they keep their mark while the screen stands. */
  private readonly fresh = new Set<number>();
  private readonly wearLock = new MsgLock();

  /**
   * One less than the group in the table: ALL_TITLES, 3, lists group 4.
   */
  protected abstract get tabType(): number;
  protected abstract get heroContainer(): UIComponent;

  refreshRedData(): void {
    // This goes through every owned title, not just the group of this screen's tab, so opening
    // either screen marks them all as seen.
    for (const { id } of VQHeadTitleTbl.getCfgArrByType(ALL_TITLES + 1, TitleState.Owned)) {
      if (!VQHeadTitleCtr.ins.isNew(id)) continue;
      this.fresh.add(id);
      // From here on isNew answers false for this title, so it must be in the set first, or the
      // next redraw would lose its mark.
      DC.setCustomData(CustomIndexEm.VQHeadTitle, id, 1);
    }
    E.ins.event(EventName.VQ_HEADTITLE_RED_CHANGE);
  }

  refreshSelf(): void {
    this.refreshTitle();
    void showLocalPlayer(this.heroContainer, HERO_SCALE);
  }

  refreshProp(): void {
    const props = titleProps(DC.selfVo.titleData, ServerTime.serverTime);
    showProps(this.ui.m_list_prop, props);
    this.ui.m_noProp.visible = props.length === 0;
  }

  onStageChange(): void {
    this.refreshListItem(this.tabType, this.ui.m_list_tab.selectedIndex);
  }

  /** What is owned comes first. */
  refreshListItem(type: number, state: TitleState): void {
    // Owned counts as 1 and not owned as 0, so the difference is positive when only b is owned,
    // and b moves ahead. Sorting is stable: within each half the rows keep the order they came in.
    const rows = VQHeadTitleTbl.getCfgArrByType(type + 1, state).sort(
      (a, b) => Number(Boolean(owned(b))) - Number(Boolean(owned(a))),
    );
    this.ui.m_list_item.setData(rows, (row, cell) => this.renderTitle(row, cell));
    this.ui.m_g_none.visible = rows.length === 0;
  }

  onClickLimitHead(): void {
    VQHeadTitleCtr.ins.startPopup();
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // A function rather than a fixed answer, because limited titles can come and go while the
    // screen stands.
    const whyNone = () => (VQHeadTitleCtr.ins.hasLimited ? undefined : "未获得限时称号");
    offer(this, ui.m_btn_limitHead, whyNone, this.onClickLimitHead);
    // The index of the chosen tab is passed on as a TitleState, so these names must stay in the
    // order of that enum.
    ui.m_list_tab.setData(["全部", "已获得", "未获得"], (title, tab) => (tab.title = title));
    ui.m_list_tab.selectedIndex = TitleState.Any;
    ui.m_list_tab.onClickItem(this, this.onStageChange);
  }

  override onEnable(): void {
    // This has to run before the list is painted, or new titles would appear without their mark.
    this.refreshRedData();
    this.refreshSelf();
    this.onStageChange();
  }

  /** Whatever title he wears or earns, the hero stands on as he does. */
  protected override redraw(): void {
    this.refreshRedData();
    this.refreshTitle();
    this.onStageChange();
  }

  private refreshTitle(): void {
    VQHeadTitleTbl.setTitle(this.ui.m_img_headtitle, DC.selfVo.curTitle);
    this.refreshProp();
  }

  private renderTitle(row: VQHeadTitleTbl, cell: TitleItem): void {
    const { curTitle, titleData } = DC.selfVo;
    const held = owned(row);
    const isWorn = curTitle === row.id;
    // Progress is shown only for a title he lacks and whose row asks for it. Without a matching
    // achievement the bar stays hidden too.
    const goal = !held && row.show_plan ? achievementOf(row.id) : undefined;
    VQHeadTitleTbl.setTitle(cell.m_picture, row.id);
    // Worn is tested first, as a worn title is normally owned as well.
    cell.m_state.selectedPage = isWorn ? "worn" : held ? "owned" : "locked";
    cell.m_new.visible = this.fresh.has(row.id);
    cell.m_des.text = row.des;
    cell.m_prop.text = row.have_des;
    cell.m_bar.visible = goal !== undefined;
    if (goal) cell.m_bar.set({ max: goal.param2, value: progressOf(titleData, goal) });
    // Only a held title with an end time counts down; an eT of 0 falls through to the fixed text.
    // There a duration of 604800 seconds reads as 7 days.
    if (held?.eT) cell.m_time.until(held.eT, { ended: "已到期" });
    else cell.m_time.stop(row.if_limit ? `限时${row.duration / DAY_SECONDS}天` : "永久");
    cell.m_btn_wear.setClick(() => this.wear(row, row.id));
    // A value of 0 takes the title off, while the lock still goes by the id of the row.
    cell.m_btn_off.setClick(() => this.wear(row, 0));
  }

  /** The one button comes in the other's place: a double tap on it is one. */
  private wear(row: VQHeadTitleTbl, val: number): void {
    if (!this.wearLock.take(row.id)) return;
    const request = TitleNoticeMsg.with({ type: TitleNoticeKind.Wear, val });
    // Back at his first choice before that is answered, he keeps it.
    askRecord(this, request, { answer: TitleNoticeMsg, parallel: true });
  }
}

/**
 * Returns the player's own record rather than a flag, because renderTitle needs its end time;
 * undefined means not owned.
 */
function owned({ id }: VQHeadTitleTbl) {
  return DC.selfVo.titleData.oneArr.find(({ cfgId }) => cfgId === id);
}
