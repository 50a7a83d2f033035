/*
 * Shows the notices by group and counts one as read once it is shown. Control runs downwards: init
 * recomputes the red dots and selects the first group, which fills the notice list and selects its
 * first notice, which fills the text at the right. The cell renderers read `data`, `notices` and
 * the lists' selectedIndex, so these have to be up to date before a list is refreshed. init does
 * not open the window; that takes popup.
 */
import { page } from "../../../../engine";
import { zvCfg } from "../../../cfg/zvCfg";
import { type UI_NoticeTitle, UI_NoticeView } from "../../../res/ui/login";
import { adjustAreaMS, DISPLAY_ZONE } from "../../../src/utils/calendar";
import { displayText, minutesAndSeconds } from "../../../src/utils/timeText";
import { LoginErrManager, MAINTENANCE_TAPS } from "../ctrl/LoginErrManager";
import { LoginE, NOTICE_READ } from "../event/LoginE";
import { markRead, type Notice, type NoticeGroup, noticesOf, wordsOf } from "../vo/noticeData";
import { LoginPopup } from "./LoginPopup";
import type { NoticeItem } from "./NoticeItem";

const [DARK, LIGHT] = ["#393631", "#DED7C7"];

/** The notice board: groups above, their notices at the left, the open one at the right. */
export class NoticeView extends LoginPopup<UI_NoticeView> {
  /**
   * Static, so the red flags outlive a single board; refreshRedData recomputes them from the
   * stored marks.
   */
  static readonly data: readonly NoticeGroup[] = [
    { name: "游戏公告", group: 1, red: false },
    { name: "活动公告", group: 2, red: false },
  ];

  readonly _currArea = DISPLAY_ZONE;
  private _countClick = 0;
  /** Those of the selected group. */
  private notices: Notice[] = [];
  /**
   * Title shown in place of a notice when the selected group has none; init sets it.
   */
  private emptyTitle = "";

  constructor() {
    super(UI_NoticeView.create());
    const { ui } = this;
    const { list_title, list_notice } = ui;
    // Markup knows only a few harmless tags, and a page opens only web links: a notice can do no more.
    ui.txt_content.set({ fontSize: 36, font: "SimHei", leading: 5, color: DARK });
    ui.txt_content.onLink(ui, (link) => {
      console.log(`点击链接 = ${link}`);
      page.openLink(link);
    });
    list_title.itemRenderer = (index, cell) => this.listTitleRender(cell, index);
    list_title.onClickItem(ui, (_cell, index) => this.listTitleSelect(index));
    list_notice.itemRenderer = (index, cell) => this.listNoticeRender(cell, index);
    list_notice.onClickItem(ui, (_cell, index) => this.listNoticeSelect(index));
    list_title.scrollPane.elasticDistance = list_notice.scrollPane.elasticDistance = 0;
    ui.btn_check.onClick(ui, () => this.clickHandler());
  }

  /** Shows the notices as they are now, from the first on. Nobody knows of none before they have come. */
  init(haveCome = true): void {
    this.emptyTitle = haveCome ? "暂无公告" : "公告还没送到";
    this.refreshRedData();
    this.initTitle();
  }

  initTitle(): void {
    this.listTitleSelect(0);
  }

  listTitleSelect(index: number): void {
    const { list_title, list_notice } = this.ui;
    list_title.selectedIndex = index;
    // The renderer colours a cell by selectedIndex, so the cells are drawn again after it has
    // changed.
    list_title.refreshVirtualList();
    this.notices = noticesOf(NoticeView.data[index].group);
    list_notice.numItems = this.notices.length;
    list_notice.scrollPane.scrollTop();
    this.listNoticeSelect(0);
  }

  listTitleRender(cell: UI_NoticeTitle, index: number): void {
    const { name, red } = NoticeView.data[index];
    const isSelected = index === this.ui.list_title.selectedIndex;
    cell.txt_name.set({ text: name, color: isSelected ? DARK : LIGHT });
    cell.img_bg.visible = isSelected;
    cell.img_red.visible = red;
  }

  refreshRedData(): void {
    for (const group of NoticeView.data) group.red = noticesOf(group.group).some(({ red }) => red);
    this.ui.list_title.numItems = NoticeView.data.length;
  }

  listNoticeSelect(index: number): void {
    const { list_notice, panel_context } = this.ui;
    // Index 0 of an empty group gives undefined here, and createContext then shows emptyTitle
    // without content or time.
    const notice = this.notices.at(index);
    this.createContext(notice);
    panel_context.scrollPane.stop();
    panel_context.scrollPane.scrollTop();
    if (notice?.red) {
      // The mark is stored first because noticesOf derives `red` from the stored marks. Loaded
      // before that, the notice would come back unread and both its own dot and the group's would
      // stay.
      markRead(notice);
      this.notices = noticesOf(notice.group);
      this.refreshRedData();
      LoginE.ins.event(NOTICE_READ);
    }
    list_notice.selectedIndex = index;
    // Comes after the reload above, so that the cells take their dots from the new `notices`.
    list_notice.refreshVirtualList();
  }

  listNoticeRender(cell: NoticeItem, index: number): void {
    const notice = this.notices[index];
    cell.btnSelected = index === this.ui.list_notice.selectedIndex;
    cell.setTitle(wordsOf(notice).title);
    cell.txt_name.color = cell.btnSelected ? LIGHT : DARK;
    cell.img_red.visible = notice.red;
  }

  /** "05分钟05秒"; empty once the time is up. */
  getMinStr(seconds: number): string {
    // 0 still gives a text; only -1 and below give the empty one. Fractions are cut off: 305.9
    // becomes 305, which is 5 minutes and 5 seconds.
    return seconds > -1 ? minutesAndSeconds(Math.trunc(seconds), "m分钟s秒") : "";
  }

  getYTD_hms(ms: number): string {
    return displayText("y年t月d日  h:m", ms);
  }

  adjustAreaMS(ms: number): number {
    return adjustAreaMS(ms);
  }

  /** The hidden gesture, on the board's title. */
  clickHandler(): void {
    // The count is not reset, so after the tap that reaches MAINTENANCE_TAPS each further tap
    // makes the offer again. With isqgame set the taps count but offer nothing.
    if (++this._countClick < MAINTENANCE_TAPS || zvCfg.isqgame) return;
    LoginErrManager.Ins.offerMaintenanceEntry();
  }

  private createContext(notice: Notice | undefined): void {
    const { txt_title, txt_time, txt_content } = this.ui;
    const { title, content } = notice ? wordsOf(notice) : { title: this.emptyTitle, content: "" };
    txt_title.text = title;
    // sT is in seconds, the formatter takes milliseconds. A missing or malformed sT has become 0
    // in noticesOf, and then the time is hidden.
    txt_time.text = notice?.sT ? this.getYTD_hms(notice.sT * 1000) : "";
    txt_time.visible = txt_time.text !== "";
    txt_content.text = content;
  }
}
