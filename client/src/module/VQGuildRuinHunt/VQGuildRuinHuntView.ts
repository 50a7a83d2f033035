/*
 * Lists the player's ruins, those of his mates and the guilds to visit on three tabs, and lets him
 * claim, help or go there. refreshRuins takes sorted snapshots from the manager into selfEvents
 * and otherEvents, and refreshTime hands them to the lists again once a second, so that states and
 * times stay current. The guilds are asked for when their tab is shown and no list is held; the
 * refresh button asks too, but has to wait out cdTime in between. Requests go through the
 * managers, and their results are read back from there at the next redraw.
 */
import { clock, NodeEvent, type Pointer, stage, timer } from "../../../../engine";
import { enumStatus, FunctionOpenType } from "../../../message/enums";
import {
  LIFTED,
  type MateRuinRow,
  type OwnRuinRow,
  RUIN_TIMES,
  type RuinGuildRow,
  UI_VQGuildRuinHuntView,
} from "../../../res/ui/VQGuildRuinHunt";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, type UIInfo, UINameConst } from "../../manager/FGUI";
import {
  VQFunctionOpenTbl,
  VQGuildRuinHuntEventTbl,
  VQGuildRuinHuntTbl,
  VQGuildRuinSettingTbl,
  VQPlayerLevelTbl,
} from "../../tbl";
import { spokenNumber } from "../../utils/spoken";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { isBoxOpen } from "../VQGuildLiuHe/rules";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { showLogo } from "../VQGuild/view/showLogo";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { type MapEvent, VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VqGuildActivityManager } from "../VQGuildWorld/mgr/VqGuildActivityManager";
import { GuildActivity } from "../VQGuildWorld/rules/activities";
import { doneAt } from "../VQGuildWorld/rules/targets";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ownerReward, setting, starRow } from "./rules";
import { VQGuildRuinHuntMgr } from "./VQGuildRuinHuntMgr";

/**
 * Doubles as the page index of m_c1 and as the index into the three texts of showLeft, so all of
 * them must keep this order.
 */
enum Tab {
  Own,
  Mates,
  Guilds,
}
/**
 * Written as it is into the m_c1 of the row, so the order must match the pages there.
 */
enum OwnState {
  Waits,
  Out,
  Done,
}
const FIGURE_SCALE = 0.6;

/** The court of the ruins: the player's own, those of his mates, and the guilds to look in at. */
export class VQGuildRuinHuntView extends FUIBase<UI_VQGuildRuinHuntView> {
  static override ui = UI_VQGuildRuinHuntView;
  /** Between two refreshes of the guilds. */
  static cdTime = 10_000;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_SLG_EVT_STATE_CHANGE,
    EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE,
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
    EventName.VQ_GUILD_WORLD_COUNT_REFRESH,
    EventName.VQ_GUILD_ALL_LIST,
  ];

  selfEvents: MapEvent[] = [];
  otherEvents: MapEvent[] = [];
  /**
   * NaN means that no wait is running. It equals nothing, itself included, hence the tests with
   * Number.isNaN.
   */
  lastTime = NaN;
  /**
   * Which figure a row was last given, so that showOwn can leave it alone on a redraw. The weak
   * keys let dropped rows be collected.
   */
  private readonly figures = new WeakMap<OwnRuinRow, string>();

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_bg.offsetY = -LIFTED;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_liuhe.onClick(this, this.onLiuHe);
    ui.m_btn_refresh.onClick(this, this.onRefresh);
    ui.m_btn_map.onClick(this, this.onMap);
    // onMouseUp spares touches on this image, so that opening here and closing there do not get in
    // each other's way.
    ui.m_img_star.setClick(() => (ui.m_c3.selectedIndex = 1));
    ui.m_c1.onChanged(this, this.onTab);
    // The arrays are looked up at the call, since refreshRuins replaces them; an index past the
    // end gives undefined, which showOwn and showMate pass over.
    ui.m_list_own.itemRenderer = (at, cell) => this.showOwn(this.selfEvents[at], cell);
    ui.m_list_mates.itemRenderer = (at, cell) => this.showMate(this.otherEvents[at], cell);
    const dots = VQReddotManager.ins;
    dots.bindReddot(ui.m_tab0.m_red, VQReddotConst.guildRuinHuntPerson);
    dots.bindReddot(ui.m_tab1.m_red, VQReddotConst.guildRuinHuntXiezhu);
    dots.bindReddot(ui.m_btn_liuhe.m_red, VQReddotConst.guildRuinHuntLiuhe);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    stage.on(NodeEvent.UP, this, this.onMouseUp);
    timer.loop(1000, this, this.refreshTime);
    // What others have left to take changes by the hour.
    VQGuildMgr.ins.allGuildRuinList = null;
    // The ruins come with the guild's map.
    VQGuildSLGDataMgr.ins.sendSLGInfoRequire();
    // Draws what is already held; the answer to the request comes later.
    this.redraw();
  }

  protected override redraw(): void {
    this.showStars();
    this.refreshRuins();
    this.refreshRuinGuildList();
  }

  refreshRuinGuildList(): void {
    const { ui } = this;
    if (ui.m_c1.selectedIndex !== Tab.Guilds) return;
    const { allGuildRuinList: guilds } = VQGuildMgr.ins;
    // A missing list and an empty one both give 1, but just the missing one leads to a request. An
    // empty list is an answer too, and asking again for it would repeat at each redraw.
    ui.m_c2.selectedIndex = Number(!guilds?.length);
    if (!guilds) return VQGuildMgr.ins.getAllGuild(0);
    ui.m_list_guild.setData(guilds, (guild, cell: RuinGuildRow) => {
      showLogo(cell.m_logo, guild.fFlagStr);
      cell.m_name.text = guild.fName;
      cell.m_people.text = `${guild.fLv}级　${guild.count}人`;
      cell.m_count.setVars({ count: guild.canStealCount });
      // This window is left when the map comes.
      cell.m_btn_go.setClick(() => VQGuildRuinHuntMgr.ins.visit(guild.fId));
    });
  }

  refreshTime(): void {
    const { ui } = this;
    // The arrays may be the same as before, but their events and the armies change meanwhile, so
    // the rows have to be drawn again.
    ui.m_list_own.setData(this.selfEvents);
    ui.m_list_mates.setData(this.otherEvents);
    if (Number.isNaN(this.lastTime)) return;
    // With cdTime at 10000, 3200 ms gone leave 6.8 seconds, shown as 6秒. From 10000 on lastTime
    // becomes NaN and the title 刷新, after which the ticks end at the test above.
    const elapsed = clock.now - this.lastTime;
    const isReady = elapsed >= VQGuildRuinHuntView.cdTime;
    if (isReady) this.lastTime = NaN;
    const left = Math.floor((VQGuildRuinHuntView.cdTime - elapsed) / 1000);
    ui.m_btn_refresh.title = isReady ? "刷新" : `${left}秒`;
    ui.m_btn_refresh.grayed = !isReady;
  }

  onLiuHe(): void {
    const { VQGuildLiuHeOpenView, VQGuildLiuHeView } = UINameConst;
    const view: UIInfo = isBoxOpen(DC.selfVo.z7z8Data.gtArr)
      ? VQGuildLiuHeOpenView
      : VQGuildLiuHeView;
    FGUIManager.ins.createOrOpenPanel2(view, { isCloseOther: false });
  }

  private onTab(): void {
    const { selectedIndex } = this.ui.m_c1;
    // The tab of his own ruins needs no refresh here: refreshRuins fills both lists whichever tab
    // is open.
    if (selectedIndex === Tab.Mates) this.refreshRuins();
    if (selectedIndex === Tab.Guilds) this.refreshRuinGuildList();
    this.showLeft();
  }

  private onRefresh(): void {
    // The lastTime that drives the label also bars a second request while the wait runs.
    if (!Number.isNaN(this.lastTime)) return FloatEffect.upItems("刚看过一遍，歇会儿再看");
    this.lastTime = clock.now;
    VQGuildMgr.ins.getAllGuild(0);
    this.refreshTime();
  }

  /** To the first that waits for him, else just to the map. */
  private onMap(): void {
    // With a team at all of them it falls back to the first, and with no ruins next is undefined.
    // The search follows the order of refreshRuins, where finished ones stand in front.
    const next = this.selfEvents.find((event) => !this.armyOf(event)) ?? this.selfEvents[0];
    this.close();
    if (next) VQGuildRuinHuntMgr.ins.goTo(next.guid);
    else E.ins.event(EventName.VQ_GO_PLAY_PLAY_GUILD);
  }

  private refreshRuins(): void {
    const { ui } = this;
    const order = (event: MapEvent) => this.stateOf(event) === OwnState.Done;
    // Finished ones come first: with a out and b done, 1 - 0 is positive and b moves up, while
    // equals keep their order. Sorting in place disturbs no shared list, since the getter filters
    // a new array at each call.
    this.selfEvents = VQGuildRuinHuntMgr.ins.ownRuins.sort(
      (a, b) => Number(order(b)) - Number(order(a)),
    );
    // Here the flag works the other way round: a ruin without a helper counts 0 and one with a
    // helper 1, so those that still need somebody stand on top.
    this.otherEvents = VQGuildRuinHuntMgr.ins.matesRuins.sort(
      (a, b) => Number(a.byHelpName !== "") - Number(b.byHelpName !== ""),
    );
    ui.m_emptyOwn.visible = this.selfEvents.length === 0;
    // RUIN_TIMES is the hint when nothing bars him; with ?? even an empty reason would stand.
    ui.m_emptyOwn.m_hint.text = whyNone() ?? RUIN_TIMES;
    ui.m_emptyMates.visible = this.otherEvents.length === 0;
    // Must follow the two assignments, as it hands the arrays to the lists.
    this.refreshTime();
    this.showLeft();
  }

  private showLeft(): void {
    const { yijiXiezhuNum, yijiLootNum } = VQGuildRuinHuntMgr.ins;
    // Should the count pass the setting, say 4 used of 3 allowed, this shows 0 and not -1.
    const helps = Math.max(0, setting("help_number") - yijiXiezhuNum);
    const loots = Math.max(0, setting("loot_number") - yijiLootNum);
    this.ui.m_lab_left.text = [
      "派人去搬，搬完记得收工；放久了会有客人来",
      `今天还能搭 ${helps} 次手`,
      `今天还能拿 ${loots} 处，各拿一点，把墙扶正`,
    ][this.ui.m_c1.selectedIndex];
  }

  /**
   * Looks in the player's own guild whatever map is shown, and gives undefined if the guild, the
   * owner or the guid has no entry. The owner's name is part of the path, so for a mate's ruin it
   * finds the mate's army.
   */
  private armyOf = ({ xiezhuName, guid }: MapEvent) => {
    const { ins } = VQGuildSLGDataMgr;
    return ins._unionSLGUserMap[ins.getSelfGuildId()]?.[xiezhuName]?.[guid];
  };

  private stateOf(event: MapEvent): OwnState {
    // Tested before the army, so a finished ruin whose team is still listed counts as Done and can
    // be claimed.
    if (event.isOver) return OwnState.Done;
    return this.armyOf(event) ? OwnState.Out : OwnState.Waits;
  }

  private showOwn(event: MapEvent | undefined, cell: OwnRuinRow): void {
    const row = VQGuildRuinHuntEventTbl.getCfg(event?.cfgid ?? 0);
    if (!event || !row) return;
    const state = this.stateOf(event);
    const { ins } = VQGuildRuinHuntMgr;
    cell.m_c1.selectedIndex = state;
    cell.m_title.text = row.name;
    cell.m_stars.value = row.star_level;
    cell.m_rewards.show(ownerReward(row, event.yijilueduo.length));
    const army = this.armyOf(event);
    if (army && state === OwnState.Out) cell.m_time.until(doneAt(army));
    else cell.m_time.stop(state === OwnState.Done ? "搬完了" : "还没派人");
    cell.m_btn.show(
      state === OwnState.Done ? enumStatus.kelingqu : enumStatus.def0,
      () => ins.claim(event.guid),
      { onGo: () => this.lead(event), titles: { claimable: "收工" } },
    );
    // The rows are drawn every second, and a figure would begin its movement anew.
    if (this.figures.get(cell) === row.res) return;
    // Noted before the loading begins, so that the redraw a second later does not start it again
    // while it is under way.
    this.figures.set(cell, row.res);
    void showSK(VQResUrlEm.slgSpine + row.res, cell.m_spine, { scale: FIGURE_SCALE });
  }

  private showMate(event: MapEvent | undefined, cell: MateRuinRow): void {
    const row = VQGuildRuinHuntEventTbl.getCfg(event?.cfgid ?? 0);
    const owner = event && VQGuildMgr.ins.getGuildMemberData(event.xiezhuName);
    if (!event || !row) return;
    cell.m_c1.selectedIndex = Number(event.byHelpName !== "");
    if (owner) showPlayerHead(cell.m_head, owner);
    // If the owner is not found among the members, his name stays blank and the text begins with
    // 的.
    cell.m_name.text = `${owner?.nickname ?? ""}的${row.name}`;
    cell.m_stars.value = row.star_level;
    cell.m_rewards.show(row.help_reward);
    // matesRuins lets in ruins that are over or being gathered at, so an army is expected below.
    // Should it have gone since the last refreshRuins, the clock gets 0, a time long past.
    if (event.isOver) cell.m_time.stop(event.byHelpName ? "搬完了" : "搬完了，没人看着");
    else cell.m_time.until(this.armyOf(event)?.endTime ?? 0);
    cell.m_btn_help.setClick(() => VQGuildRuinHuntMgr.ins.assist(event));
  }

  private lead({ guid }: MapEvent): void {
    this.close();
    VQGuildRuinHuntMgr.ins.goTo(guid);
  }

  /** What he finds now, and with which title it gets better. */
  private showStars(): void {
    const { ui } = this;
    const reason = whyNone();
    // While something bars him he counts as having 0 stars, so next is the row for star 1. With 2
    // stars now it is the row for 3, and past the last row it is undefined.
    const now = reason === undefined ? starRow(DC.selfVo.cLv) : undefined;
    const next = VQGuildRuinHuntTbl.getAllCfg().find(({ star }) => star === (now?.star ?? 0) + 1);
    ui.m_stars.value = now?.star ?? 0;
    ui.m_lab_now.text = now
      ? `现在：${now.star} 星，每回 ${now.fresh_number} 处`
      : "现在：还没开始找";
    // The next step is the title after title_level of the present row: a 4 there leads to the name
    // of level 5, and without a row it is level 1.
    const title = VQPlayerLevelTbl.getCfg((now?.title_level ?? 0) + 1)?.lv_name;
    const nextWords = next
      ? `升到${title}：${next.star} 星，每回 ${next.fresh_number} 处`
      : "再没有更大的了";
    // A reason, even an empty one, takes the place of the words about the next step.
    ui.m_lab_next.text = reason ?? nextWords;
    const hours = VQGuildRuinSettingTbl.getValue("fresh_time") ?? [];
    const times = hours.map((hour) => `${spokenNumber(hour)}点`).join("、");
    ui.m_lab_star.text = `头衔越高，找到的遗迹越大，搬得也越多。每天${times}各冒出一批。`;
  }

  /** A touch beside it closes what is told of the stars. */
  private onMouseUp({ target }: Pointer): void {
    const { ui } = this;
    if (![ui.m_box_star, ui.m_img_star].some((box) => box.contains(target)))
      ui.m_c3.selectedIndex = 0;
  }
}

/** Until then he finds none of his own, and only lends a hand. */
function whyNone(): string | undefined {
  const { GuildRuinHunt } = FunctionOpenType;
  // The function gate is asked first, then the activity. An empty text still counts as a reason,
  // since showStars compares with undefined.
  if (!VQFunctionOpenMgr.ins.isOpen(GuildRuinHunt))
    return VQFunctionOpenTbl.getCfg(GuildRuinHunt)?.error ?? "";
  const hunt = VqGuildActivityManager.ins.getById(GuildActivity.Ruins);
  // An activity that is not found bars nothing; undefined is the sign that he finds ruins of his
  // own.
  if (!hunt || hunt.isOpen()) return undefined;
  // A typepara of 3 would begin the text with 开服第3天起.
  return `开服第${hunt.tbl.typepara}天起，每天都有新的冒出来`;
}
