/*
 * Draws one wonder at a time, chosen by _type, and draws it again as answers and news reach
 * VQGuildWonderMgr and VQGuildSLGDataMgr. onEnable picks the wonder, reads the builders and draws;
 * the arrows change _type and draw the next one. Builders are kept by wonder in _hangupMap, so
 * that a refresh can compare the new list with the one before it. A level that the player has not
 * been told of goes through playLevelUp, tellLevelUp and storeLevel. Requests change nothing here
 * by themselves: their answers do, through events.
 */
import { chance, type Skeleton, timer } from "../../../../engine";
import {
  CustomIndexEm,
  CustomKey,
  eUnionWonderType,
  GuildDonateType,
} from "../../../message/enums";
import {
  UI_VQGuildWonderView,
  WonderFloatNumber,
  type WonderSkillItem,
} from "../../../res/ui/VQGuildWonder";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { DynamicBg } from "../../manager/FGUI/DynamicBg";
import {
  VQGuildSettingTbl,
  VQGuildWonderDescTbl,
  VQGuildWonderSettingTbl,
  VQGuildWonderTbl,
} from "../../tbl";
import { hideBeside } from "../../tools/hideBeside";
import { LocalUtil } from "../../utils/LocalUtil";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { ItemMgr } from "../item/ItemMgr";
import { onceSeen } from "../popup/attention";
import { showWay } from "../kit/showWay";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQOldBookCtrl } from "../VQOldBook/VQOldBookCtrl";
import { propText } from "../VQProp/propText";
import { hourlyAt, overPage, renderBuilder, renderTime, showOwnCar, wonderSkeleton } from "./look";
import { getScore, isTop, levelProps } from "./rules/wonders";
import { placesAt, wonderKinds } from "./rules/places";
import { calls, canUse, levelOf } from "./skills";
import { type HangupEntry, VQGuildWonderMgr } from "./VQGuildWonderMgr";

/**
 * Spread into both getCustomData and setCustomData, so that the mark is read from the same place
 * to which it is written.
 */
const VISITED = [CustomIndexEm.Tessel, CustomKey.guildWonderSeen] as const;
const SEEN_LEVEL = "VQGuildWonder";
const HELPER = "qiguancaiji/dz_ui_qiguanjianshexiaogou";
/** The building, the dog that helps, the own cart. */
const SCALE = { wonder: 1.5, helper: 0.8, car: 0.9 };
/**
 * How long the light shines before the level-up panel opens over it.
 */
const SHINE_MS = 900;
const views = UINameConst;

/** One of the four wonders, who builds at it, and what it gives. */
export class VQGuildWonderView extends FUIBase<UI_VQGuildWonderView> {
  static override ui = UI_VQGuildWonderView;
  override blockOther = true;

  protected override readonly follows = [
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
    EventName.VQ_GUILD_WONDER_HANGUP_CAR_REFRESH,
    EventName.VQ_GUILD_WONDER_DONATE,
    EventName.VQ_GUILD_WONDER_BUILD_VAL_REFRESH,
  ];
  _type = eUnionWonderType.jiaoban;
  _wonderData = VQGuildSLGDataMgr.ins.wonderData;
  /**
   * The lists of the last reading. readBuilders puts new arrays in their place and does not alter
   * the old ones.
   */
  _hangupMap = new Map<eUnionWonderType, HangupEntry[]>();
  /** Who stood there before, so that newcomers can come in. */
  _oldHangupDatas: HangupEntry[] = [];
  /**
   * False while a building loads. The arrows do nothing until then, so a slow building cannot land
   * on a wonder chosen after it.
   */
  _canChange = true;
  /**
   * The building on show. While it is undefined, getWonderData creates one.
   */
  _sk: Skeleton | undefined = undefined;
  /**
   * The helper is the same at all wonders, so once loaded it stays through every change of wonder.
   */
  _sk2: Skeleton | undefined = undefined;

  private get level(): number {
    return levelOf(this._type);
  }

  override onAwake(): void {
    const { ui } = this;
    const { ins } = VQGuildWonderMgr;
    DynamicBg.showIn(ui.m_bg, this.uiInfo);
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_left.onClick(this, () => this.onClickChange(-1));
    ui.m_btn_right.onClick(this, () => this.onClickChange(1));
    ui.m_btn_rank.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(views.VQGuildWonderRankView, overPage),
    );
    ui.m_btn_info.onClick(this, this.showStory);
    ui.m_car.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(views.VQWonderCarView, overPage),
    );
    // _type is read at the click, not here, so the panel opens for the wonder that is shown by
    // then.
    ui.m_btn_build.onClick(this, () => {
      FGUIManager.ins.createOrOpenPanel2(views.VQGuildWonderBuildView, {
        ...overPage,
        args: this._type,
      });
    });
    const { Normal, Diamond } = GuildDonateType;
    ui.m_btn_normal.onClick(this, () => this.donate(Normal));
    ui.m_btn_diamond.onClick(this, () => this.donate(Diamond));
    // The answer fills the manager's carts and donation counts and then raises
    // VQ_GUILD_WONDER_HANGUP_INFO_REFRESH and VQ_GUILD_WONDER_BUILD_VAL_REFRESH, which bring them
    // into this view.
    ins.unionGetHangupInfo();
  }

  /** Unless told where to, he comes to the wonder for which its entrance has called him. */
  override onEnable(kind = wonderKinds.find(calls) ?? eUnionWonderType.jiaoban): void {
    closeWithoutGuild(this);
    this._type = kind;
    // Forgets the building of an earlier opening, so that getWonderData below creates the one for
    // this kind.
    this._sk = undefined;
    E.ins
      .on(EventName.VQ_GUILD_WONDER_DATA_REFRESH, this, this.onWonder)
      .on(EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH, this, () => this.refreshBuilders(true))
      .on(EventName.VQ_OPEN_OR_CLOSE_GUILD_WONDER_MAIN_VIEW, this, (opens: boolean) => {
        if (!opens) this.close();
      });
    hideBeside(this, this.ui.m_story, this.ui.m_btn_info);
    timer.loop(1000, this, this.refreshTime);
    // This must come before buildersHere is used, since that getter looks into the map filled
    // here.
    this.readBuilders();
    this._oldHangupDatas = this.buildersHere;
    this.getWonderData(false);
    // A player without a guild does not use up the first visit: the mark stays unset, and the old
    // book's page is kept for later.
    if (DC.getCustomData(...VISITED) || !VQGuildMgr.ins.inGuild) this.showGrowth();
    else this.unveil();
  }

  /**
   * Draws the data, and builds the wonder anew only if there is none yet or a level was gained.
   * Ordinary news of bricks leaves the standing building alone.
   */
  getWonderData(isLevelUp: boolean): void {
    this.redraw();
    if (!this._sk) this.createWonder();
    if (!isLevelUp) return;
    // Each level may bring another building.
    this.createWonder();
    this.playLevelUp();
  }

  /** Round and round: left of the first stands the last. */
  onClickChange(step: number): void {
    if (!this._canChange) return;
    const count = wonderKinds.length;
    // Kinds count from 1, so the sum is done from 0. With four wonders, left of 1 is (0 - 1 + 4) %
    // 4 = 3, which gives 4, and right of 4 is (3 + 1 + 4) % 4 = 0, which gives 1. Without adding
    // count, the remainder of -1 would stay negative and give kind 0.
    this._type = ((this._type - 1 + step + count) % count) + 1;
    this._oldHangupDatas = this.buildersHere;
    // The story's text is written when it is opened and not by redraw, so left open it would still
    // tell of the former wonder.
    this.ui.m_story.visible = false;
    this.endShine(); // the news of the one that he leaves would lie over this one
    this.redraw();
    this.createWonder();
    this.showGrowth();
  }

  private get buildersHere(): HangupEntry[] {
    return this._hangupMap.get(this._type) ?? [];
  }

  /**
   * News of another wonder is passed over. If that one has risen, showGrowth finds it out when the
   * player turns to it.
   */
  private onWonder(isLevelUp: boolean, kind: eUnionWonderType, increments: number[]): void {
    if (kind !== this._type) return;
    this.getWonderData(isLevelUp);
    for (const increment of increments) this.float(increment);
  }

  protected override redraw(): void {
    this._wonderData = VQGuildSLGDataMgr.ins.wonderData;
    const { ui, level, _type: kind } = this;
    const [score, need] = getScore(kind, this._wonderData[kind]);
    ui.m_lab_name.text = VQGuildWonderMgr.ins.getName(kind);
    ui.m_lab_level.setVars({ lv: level });
    showWay(ui.m_progress, score, isTop(kind, level) ? undefined : need);
    // Properties still at zero are left out; if none remain, the line tells what the first level
    // will bring.
    const props = levelProps(kind, level).filter(([, value]) => value > 0);
    ui.m_lab_prop.text = props.length > 0 ? `全团 ${propText(props)}` : "建到1级，全团都沾光";
    // Rows without an effect are levels that unlock no skill.
    const skills = VQGuildWonderTbl.getCfgArr(kind).filter(({ effect_id }) => effect_id.length > 0);
    ui.m_list_skill.setData(skills, (row, cell) => this.renderSkill(row, cell));
    this.refreshBuilders(false);
    this.refreshCar();
    this.refreshGifts();
  }

  private renderSkill(row: VQGuildWonderTbl, cell: WonderSkillItem): void {
    const isUnlocked = this.level >= row.wonder_level;
    cell.m_icon.url = VQGuildMgr.getWonderSkillIcon(row.type, row.wonder_level, false);
    cell.m_c1.selectedIndex = Number(isUnlocked);
    cell.m_lab_level.text = `${row.wonder_level}级`;
    cell.m_red.visible = canUse(row);
    cell.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(views.VQTipsWonderSkillView, {
        ...overPage,
        args: row,
      }),
    );
  }

  private readBuilders(): void {
    for (const kind of wonderKinds)
      this._hangupMap.set(kind, VQGuildWonderMgr.ins.buildersAt(kind));
  }

  /**
   * With remembers set, those who were not in the last reading play their entrance. Redraw passes
   * false and reads the map again as well, so a redraw that ran before the news of a newcomer was
   * handled would make him count as already there.
   */
  private refreshBuilders(remembers: boolean): void {
    const { ui, _type: kind } = this;
    // The shown list must be taken before readBuilders replaces it. Entries are changed in place
    // by the manager, but this array still holds who stood here.
    if (remembers) this._oldHangupDatas = this.buildersHere;
    this.readBuilders();
    const here = this.buildersHere;
    const places = placesAt(kind, this._wonderData);
    const before = new Set(this._oldHangupDatas.map(({ username }) => username));
    // One cell for each place, taken or not: with 5 places and 2 builders, the last three entries
    // are undefined and are drawn as empty.
    ui.m_list_build.setData(
      Array.from({ length: places }, (_, at) => here[at]),
      (entry, cell) => {
        renderBuilder(cell, entry);
        if (remembers && entry && !before.has(entry.username)) cell.m_t0.play();
      },
    );
    const isHere = here.some(({ username }) => username === DC.selfVo.username);
    ui.m_lab_count.setVars({ value: `${here.length}/${places}` });
    ui.m_btn_build.title = isHere ? "我的车" : "去添砖";
    this.refreshTime();
  }

  /**
   * Runs each second and after each refresh of the builders, because goods become due by the clock
   * without any event. Cells without a builder have no time to show.
   */
  private refreshTime(): void {
    const { ui, _type: kind, buildersHere: here } = this;
    const { ins } = VQGuildWonderMgr;
    ui.m_lab_val.text = `每小时 +${hourlyAt(kind, here)}`;
    ui.m_list_build.cells.forEach((cell, at) => here[at] && renderTime(cell, here[at]));
    // The dot shows for goods of a cart that stands here, or for a cart at home that could find a
    // place here.
    const hasGoods = ins.ownEntry?.type === kind && ins.hasGoods;
    ui.m_btn_build.m_red.visible = hasGoods || ins.canPushCartTo(kind);
  }

  private refreshCar(): void {
    showOwnCar(this.ui.m_car, SCALE.car);
  }

  private refreshGifts(): void {
    const { ui } = this;
    const costs = VQGuildSettingTbl.getCfg();
    const most = VQGuildWonderSettingTbl.getCfg(1)?.donate_max[0] ?? 0;
    // With a limit of 10 and 3 given today, 7 are left. It does not go below 0, and a missing
    // setting counts as a limit of 0, which greys both buttons.
    const left = Math.max(most - VQGuildWonderMgr.ins.donateCountArr[0], 0);
    ui.m_lab_donate.setVars({ count: left });
    // The button has room for one price, and its title names the rest.
    const [coins, ...materials] = costs?.normalDonateCost ?? [];
    ui.m_btn_normal.show(coins);
    ui.m_btn_normal.title = `捐${materials.map(([key, count]) => `${count}${ItemMgr.getItemName(key)}`).join("")}`;
    ui.m_btn_diamond.show(costs?.advanceDonateCost[0]);
    ui.m_btn_normal.grayed = ui.m_btn_diamond.grayed = left === 0;
  }

  private donate(kind: GuildDonateType): void {
    const costs = VQGuildSettingTbl.getCfg();
    const cost =
      kind === GuildDonateType.Normal ? costs?.normalDonateCost : costs?.advanceDonateCost;
    // Asks only if the player can pay. The count left is not lowered here: the answer brings it
    // and raises VQ_GUILD_WONDER_DONATE.
    if (DC.chkItemCostEnough(cost ?? [])) VQGuildWonderMgr.ins.unionWonderDonate(this._type, kind);
  }

  private createWonder(): void {
    const { ui } = this;
    this._canChange = false;
    void showSK(wonderSkeleton(this._type), ui.m_spine, {
      ...{ scale: SCALE.wonder, aniName: "idle_a" },
    }).then((skeleton) => {
      // One that cannot be loaded must not hold the player here.
      this._canChange = true;
      this._sk = skeleton;
    });
    // The helper does not depend on the wonder, so it is not loaded again.
    if (this._sk2) return;
    void showSK(VQResUrlEm.slgSpine + HELPER, ui.m_spine2, {
      ...{ scale: SCALE.helper, aniName: "idle_a" },
    }).then((skeleton) => (this._sk2 = skeleton));
  }

  /** The first visit begins with the old book's page; the news waits until it is closed. */
  private unveil(): void {
    DC.setCustomData(...VISITED, 1);
    // The listener is set before the page is revealed, so that the end of the popups cannot be
    // missed.
    E.ins.once(EventName.POPUP_ALL_COMPLETE, this, this.showGrowth);
    VQOldBookCtrl.ins.revealWonder();
  }

  /** What has been built since he was last here. */
  private showGrowth(): void {
    // With 2 stored and the wonder at 3, the news is played; at equal levels nothing happens.
    if (this.level > this.seenLevel(this._type)) this.playLevelUp();
  }

  private playLevelUp(): void {
    this.ui.m_light.visible = true;
    timer.once(SHINE_MS, this, this.tellLevelUp);
  }

  /**
   * Also cancels the panel that is still to come. As the level is stored only after tellLevelUp,
   * news broken off here is told on a later visit.
   */
  private endShine(): void {
    this.ui.m_light.visible = false;
    timer.clear(this, this.tellLevelUp);
  }

  private tellLevelUp(): void {
    this.endShine();
    FGUIManager.ins.createOrOpenPanel2(views.WonderLvUpView, { ...overPage, args: this._type });
    // The level is stored in the callback and not at once, so that it does not count as told
    // merely because the panel was asked for.
    onceSeen(views.WonderLvUpView, this, () => this.storeLevel());
  }

  private float(increment: number): void {
    const { m_float } = this.ui;
    const number = m_float.addChild(WonderFloatNumber.create());
    number.m_title.text = `+${increment}`;
    number.setXY(chance.random() * m_float.width, chance.random() * m_float.height);
    // Each number removes itself when its animation ends; otherwise they would pile up in m_float.
    number.m_t0.play(() => number.dispose());
  }

  private showStory(): void {
    const { m_story, m_lab_story } = this.ui;
    m_story.visible = !m_story.visible;
    m_lab_story.text = VQGuildWonderDescTbl.getCfgArr(this._type)
      .map(({ name, desc }) => `${name}：${desc}`)
      .join("\n");
  }

  private seenLevel(kind: eUnionWonderType): number {
    // Kept by wonder and by player, under a key such as "VQGuildWonder2" for kind 2. With nothing
    // stored it is 0, so any level from 1 up counts as news.
    return LocalUtil.getAnyLocal<number>(SEEN_LEVEL + kind, DC.selfVo.username) ?? 0;
  }

  private storeLevel(): void {
    LocalUtil.setAnyLocal(SEEN_LEVEL + this._type, this.level, DC.selfVo.username);
  }
}
