/*
 * Shows heads, head frames and chat frames on three tabs and lets the player put an owned one to
 * use. A tab click moves m_c1, whose change runs onStateChanged; that rebuilds the open page's
 * records through recordsOf and sets the list length. The renderers read those records by index,
 * so an array must be filled before its list's numItems is set. All three kinds send their choice
 * through use, and the answer comes back to onTitleChanged, which rebuilds the page.
 */
import { type DisplayNode, timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { LookKind } from "../../../message/enums";
import { type Tab, TabLeft, TabMiddle, TabRight } from "../../../res/ui/VQCommon";
import {
  type HeadFrameItem,
  type HeadItem,
  UI_VQInterfaceMainView,
} from "../../../res/ui/VQSettings";
import { ask, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQChatBgTbl, VQHeadFrameTbl, VQHeadTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { showSK } from "../../utils/VQViewUtils/skeletons";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { frameOf, lookInUse, type LookRow, ownsLook } from "./rules";
import { VQSettingMgr } from "./VQSettingMgr";

/**
 * A tab's position here is also its page index in m_c1: 0 for heads, 1 for head frames, 2 for chat
 * frames. onStateChanged branches on the same numbers, so the two have to be reordered together.
 */
const TABS = [
  { cell: TabLeft, red: VQReddotConst.settingHead },
  { cell: TabMiddle, red: VQReddotConst.settingHeadBox },
  { cell: TabRight, red: VQReddotConst.settingHeadChatBox },
];
const LAST_OPEN_TAB = 3;
const FRAME_SKELETON = "frameSk";

/**
 * A snapshot of one look, taken when its page was built; a change in what is owned or used shows
 * only after recordsOf runs again. Here unlock means owned, while the config's own unlock is an
 * id.
 */
interface LookRecord<Row extends LookRow> {
  index: number;
  config: Row;
  unlock: boolean;
  used: boolean;
  showNew: boolean;
}

type HeadRecord = LookRecord<VQHeadTbl> & { headId: number; icon: string };
type ChatFrameRecord = LookRecord<VQChatBgTbl> & { icon: string };

/** Heads, head frames and chat frames: which are owned, and which are in use. */
export class VQInterfaceMainView extends FUIBase<UI_VQInterfaceMainView> {
  static override ui = UI_VQInterfaceMainView;

  protected override readonly follows = [
    EventName.VQ_TITLE_DATA_CHANGED,
    EventName.VQ_SETTING_TITLE_MSG,
    EventName.VQ_NICKNAME_OR_HEADICON_CHANGED,
  ];

  readonly msgLock = MsgLock.getOne();
  /**
   * Position in _headItemDatas of the head being previewed, or -1 for none. A rebuild can reorder
   * that array, so the number does not outlive one.
   */
  _selectIndex = -1;
  _headItemDatas: HeadRecord[] = [];
  _headFrameDatas: LookRecord<VQHeadFrameTbl>[] = [];
  _chatFrameDatas: ChatFrameRecord[] = [];

  /** Seen by this opening; they keep their mark while the screen stands. */
  private readonly fresh = new Set<LookRow>();

  checkOpen(index: number, _isShow = false): boolean {
    return index >= 0 && index <= LAST_OPEN_TAB;
  }

  onTabProvider(index: number): typeof TabLeft {
    return TABS[index].cell;
  }

  onTabRender(index: number, btn: Tab): void {
    btn.title = this.ui.m_c1.pageNames[index];
    btn.m_c1.selectedPage = this.checkOpen(index) ? "open" : "locked";
    VQReddotManager.ins.bindReddot(btn.m_red, TABS[index].red);
  }

  onStateChanged(): void {
    const { m_c1, m_tabList } = this.ui;
    const { selectedIndex: page, previousIndex } = m_c1;
    // A page that may not open is left again for the previous one, in a later call and not inside
    // this change handler, and no list is rebuilt here.
    if (!this.checkOpen(page, true))
      return timer.callLater(this, () => (m_c1.selectedIndex = previousIndex));
    m_tabList.selectedIndex = page;
    this._selectIndex = -1;
    if (page === 0) this.refreshHeadItemList();
    else if (page === 1) this.refreshHeadFrameList();
    else this.refreshChatFrameList();
  }

  initList(): void {
    const { m_headView, m_list1, m_list2 } = this.ui;
    m_headView.m_list_head.itemRenderer = (index, cell) => this.onRenderHeadItem(index, cell);
    m_headView.m_list_head.onClickItem(this, (_, index) => this.onClickHeadItem(index));
    m_list1.itemRenderer = (index, cell) => this.onRenderHeadFrame(index, cell);
    m_list2.itemRenderer = (index, cell) => this.onRenderChatFrame(index, cell);
  }

  refreshHeadItemList(): void {
    this._headItemDatas = this.recordsOf(LookKind.Head, VQHeadTbl.getAllCfg()).map((record) => ({
      ...record,
      headId: record.config.id,
      icon: VQHeadTbl.getIconUrl(record.config.id),
    }));
    this.ui.m_headView.m_list_head.numItems = this._headItemDatas.length;
    // Starts on the head in use. If the fifth is in use, findIndex gives 4; if none is, it gives
    // -1 and Math.max makes that 0, the first head.
    this.onClickHeadItem(
      Math.max(
        0,
        this._headItemDatas.findIndex(({ used }) => used),
      ),
    );
  }

  refreshHeadFrameList(): void {
    this._headFrameDatas = this.recordsOf(LookKind.HeadFrame, VQHeadFrameTbl.getAllCfg());
    this.ui.m_list1.numItems = this._headFrameDatas.length;
  }

  refreshChatFrameList(): void {
    this._chatFrameDatas = this.recordsOf(LookKind.ChatFrame, VQChatBgTbl.getAllCfg()).map(
      (record) => ({ ...record, icon: VQChatBgTbl.getIconUrl(record.config.id) }),
    );
    this.ui.m_list2.numItems = this._chatFrameDatas.length;
  }

  onRenderHeadItem(index: number, cell: HeadItem): void {
    const record = this._headItemDatas[index];
    cell.data = record;
    cell.m_c1.selectedIndex = Number(!record.unlock);
    cell.m_newIcon.visible = record.showNew;
    cell.m_used.visible = record.used;
    cell.m_select.visible = index === this._selectIndex;
    this.loadIcon(cell, index);
  }

  /** A loader shows only the last address that it was given, so a reused cell keeps its newer picture. */
  loadIcon(cell: HeadItem, index: number): void {
    cell.m_player.m_icon.icon = this._headItemDatas[index].icon;
  }

  onClickHeadItem(index: number): void {
    const record = this._headItemDatas.at(index);
    // at(-1) returns the last head, so a negative index must be refused as well as a missing
    // record. onTitleChanged relies on this when its findIndex finds nothing.
    if (!record || index < 0) return;
    const { m_headView } = this.ui;
    this._selectIndex = index;
    m_headView.m_preview.setOtherHead(record.headId, 0, frameOf(DC.selfVo.headIcon));
    m_headView.m_desc.text = record.config.head_des;
    m_headView.m_getWay.text = record.config.des;
    m_headView.m_btn_use.title = record.used ? "使用中" : record.unlock ? "使用" : "未获得";
    m_headView.m_btn_use.grayed = record.used || !record.unlock;
    // onRenderHeadItem works out the selection mark from _selectIndex, so the cells are drawn
    // again to move it from the old head to the new one.
    m_headView.m_list_head.refreshVirtualList();
  }

  onClickUseHead(): void {
    const record = this._headItemDatas[this._selectIndex];
    if (record.unlock) this.use(LookKind.Head, record);
    else FloatEffect.upItems(record.config.des);
  }

  onRenderHeadFrame(index: number, cell: HeadFrameItem): void {
    const record = this._headFrameDatas[index];
    renderFrame(cell, record, record.config.frame_des);
    // Head frames and chat frames share this cell class, so each renderer sets m_c2 for its own
    // kind: 0 here, 1 in onRenderChatFrame.
    cell.m_c2.selectedIndex = 0;
    cell.m_headIcon.m_player.m_icon.icon = "";
    cell.m_headIcon.m_newIcon.visible = record.showNew;
    cell.m_btn_get.setClick(() => this.onClickUseOrGetHeadFrame(record));
    this.loadFrame(cell, index);
  }

  loadFrame(cell: HeadFrameItem, index: number): void {
    const { id, eff, unlock } = this._headFrameDatas[index].config;
    const { m_player, m_effect } = cell.m_headIcon;
    VQHeadFrameTbl.setFrame(m_player.m_frame, id);
    m_player.m_ring.visible = false;
    m_effect.visible = Boolean(eff);
    // Not awaited, so the timer below is set without waiting for the animation to load.
    if (eff) void this.createSpine(`dynamic/uieffect/headFrame/${eff}`, m_effect);
    // The config's unlock id is looked up among the player's hfArr entries to find the end time.
    // With no matching entry endTime is 0, and the timer stays hidden, just as for an entry whose
    // eT is 0.
    const endTime = DC.selfVo.titleData.hfArr.find(({ cfgId }) => cfgId === unlock)?.eT ?? 0;
    cell.m_time.visible = endTime > 0;
    cell.m_time.until(endTime, { ended: "已到期" });
  }

  onClickUseOrGetHeadFrame(record: LookRecord<VQHeadFrameTbl>): void {
    if (record.unlock) this.use(LookKind.HeadFrame, record);
  }

  onRenderChatFrame(index: number, cell: HeadFrameItem): void {
    const record = this._chatFrameDatas[index];
    renderFrame(cell, record, record.config.ChatBg_des);
    cell.m_c2.selectedIndex = 1;
    cell.m_newIcon.visible = record.showNew;
    cell.m_time.visible = false;
    cell.m_btn_get.setClick(() => this.onClickUseOrGetChatFrame(record));
    this.loadChatFrame(cell, index);
  }

  loadChatFrame(cell: HeadFrameItem, index: number): void {
    const { icon, config } = this._chatFrameDatas[index];
    cell.m_chatFrame.icon = icon;
    cell.m_sample.color = config.color;
  }

  onClickUseOrGetChatFrame(record: ChatFrameRecord): void {
    if (record.unlock) this.use(LookKind.ChatFrame, record);
  }

  sendServerChange(kind: LookKind, id: number): void {
    const request = { value: [kind, id] as [number, number], parallel: true };
    ask(this, eCmdType.changeTitle, request, this.onHeadIconOrNicknameChanged);
  }

  onHeadIconOrNicknameChanged(): void {
    FloatEffect.upItems("更换成功");
    // The rebuild also moves the mark of the look in use, because recordsOf reads it from
    // DC.selfVo anew.
    this.onTitleChanged();
  }

  /** Builds the page anew, and keeps the selection. */
  onTitleChanged(): void {
    // Remembered as an id, and before the rebuild, because onStateChanged sets _selectIndex to -1
    // and positions can shift. If head 7 stood at position 5 and now stands at 2, its id still
    // finds it.
    const chosen = this._headItemDatas[this._selectIndex]?.headId;
    this.onStateChanged();
    if (this.ui.m_c1.selectedIndex !== 0) return;
    // A head that has been won moves up to the owned ones.
    this.onClickHeadItem(this._headItemDatas.findIndex(({ headId }) => headId === chosen));
  }

  onRefreshHead(): void {
    timer.callLater(this, this.onTitleChanged);
  }

  /** In place of what a reused cell has shown. */
  async createSpine(path: string, parent: DisplayNode): Promise<void> {
    const skeleton = await showSK(path, parent, { ay: 0.5 });
    if (skeleton) skeleton.name = FRAME_SKELETON;
  }

  override onAwake(): void {
    const { m_c1, m_tabList, m_headView } = this.ui;
    m_tabList.itemProvider = (index) => this.onTabProvider(index);
    m_tabList.itemRenderer = (index, btn) => this.onTabRender(index, btn);
    m_tabList.numItems = TABS.length;
    m_tabList.onClickItem(this, (_, index) => (m_c1.selectedIndex = index));
    m_c1.onChanged(this, this.onStateChanged);
    m_headView.m_btn_use.onClick(this, this.onClickUseHead);
    this.initList();
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_HEAD_REFRESH, this, this.onRefreshHead);
    this.onStateChanged();
  }

  protected override redraw(): void {
    this.onTitleChanged();
  }

  override onDestroy(): void {
    this.msgLock.clear();
  }

  /** What is owned comes first. What is listed has been seen. */
  private recordsOf<Row extends LookRow>(kind: LookKind, rows: readonly Row[]): LookRecord<Row>[] {
    // Unseen rows go into fresh before they are marked as seen, so showNew rests on that set and
    // outlasts later rebuilds of the page.
    const unseen = VQSettingMgr.ins.newLooks(kind);
    for (const row of unseen) this.fresh.add(row);
    VQSettingMgr.ins.markSeen(unseen);
    const owns = (row: Row) => ownsLook(DC.selfVo, row);
    // Two filters keep the table's order within each group. If only B and C of the rows A, B, C
    // are owned, the result is B, C, A, and index counts 0, 1, 2 in that new order.
    return [...rows.filter(owns), ...rows.filter((row) => !owns(row))].map((config, index) => ({
      index,
      config,
      unlock: owns(config),
      used: config.id === lookInUse(DC.selfVo, kind),
      showNew: owns(config) && this.fresh.has(config),
    }));
  }

  private use(kind: LookKind, { used, config }: LookRecord<LookRow>): void {
    // Until another choice is answered, he can come back to the one in use.
    if (used && !isAsking(this, eCmdType.changeTitle)) return FloatEffect.upItems("正在使用中");
    // One lock covers all three kinds. It is taken after the early returns, so a refused click
    // does not hold it, and before sending, so a second click meanwhile sends nothing.
    if (this.msgLock.isLock) return;
    this.msgLock.addLock();
    this.sendServerChange(kind, config.id);
  }
}

function renderFrame(
  cell: HeadFrameItem,
  record: LookRecord<VQHeadFrameTbl | VQChatBgTbl>,
  name: string,
): void {
  cell.data = record;
  // Use is looked at only for an owned look, so one that is not owned shows as locked even if its
  // id is the one in use.
  cell.m_c1.selectedPage = record.unlock ? (record.used ? "used" : "owned") : "locked";
  cell.m_name.text = name;
  cell.m_getDesc.text = record.config.des;
  // A row without have_des still writes an empty text, or a reused cell would keep the line of the
  // row it showed before.
  cell.m_prop.text = record.config.have_des ?? "";
}
