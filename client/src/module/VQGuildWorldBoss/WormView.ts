/*
 * Holds the base of the worm's main pages and the helpers they share with the map panel: beating
 * drums, drawing tiers, showing the figure and travelling to it. WormView draws from the manager
 * and is redrawn by the followed events, by a granted change of hour and by its own countdown at
 * the start and end. The drum helpers build on one another: whyNoDrumNow() decides, drumsLeft()
 * turns that into a number, and price and text follow from it.
 */
import { type DisplayNode, Skeleton } from "../../../../engine";
import type { Tiers } from "../../../res/ui/VQGuildWorldBoss";
import { UIAniEm } from "../../Enum";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  FUIBase,
  offer,
  standingHere,
  type UIInfo,
  UINameConst,
} from "../../manager/FGUI";
import { MsgLock } from "../../tools/MsgLock";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { showMonster } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { drumPrice, drumsADay, TierKind, tiersOf, whyNoDrum, whyNoSetting } from "./rules";
import { VQGuildWorldBossMgr } from "./VQGuildWorldBossMgr";

/**
 * Both pages derive from WormView, so the code below may use only the parts that the two have in
 * common.
 */
type InfoUI =
  | import("../../../res/ui/VQGuildWorldBoss").UI_VQGuildWorldBossInfoView
  | import("../../../res/ui/VQGuildWorldBoss").UI_VQGuildWorldBossInfoView2;

const views = UINameConst;
const BOSS_SCALE = 1.35;
/** The `type` of its rows in `VQGameplayTutorial`. */
const TUTORIAL = 62;
/** Two tiers lie so far apart on their bar. */
const TIER_STEP = 200;
const DRUM = "huodongtexiao/dz_gu";
/** It fills its button. */
const DRUM_SCALE = 1.25;
/** Waits for the own map with whoever is led from abroad to the worm. */
const wayHome = {};

/** A drum costs more each time. One tap too many within 300 ms is none. */
export function beatDrum(lock: MsgLock): void {
  if (lock.isLock) return;
  // Locked before the price is checked, so a tap that fails for lack of money also holds off the
  // next ones.
  lock.addLock();
  const boss = VQGuildWorldBossMgr.ins;
  // The price follows from the drums beaten today. No price counts as 0 here; the buttons ask
  // whyNoDrumNow() beforehand.
  const price = drumPrice(boss.drumCount) ?? 0;
  if (!DC.chkItemCostEnough([["GOLD", price]], false)) return FloatEffect.upItems("玉币不足");
  // Remembers where the player stands at the tap. The manager asks it again when the reply comes,
  // to choose between the drum view and a floating text.
  const isHere = standingHere("");
  const send = () => boss.sendDrum(() => isHere(""));
  if (boss.hitsLeft > 0) return send();
  // Most beats strengthen their drummer alone.
  const words = "今天哄够了，给自己添的劲用不上。\n给全团添的劲还算数，还敲吗？";
  // The question is tied to having no hits left; once there are some again, as after a new day's
  // data, its words are no longer true.
  askToConfirm(words, send, { holds: () => boss.hitsLeft === 0 });
}

/**
 * True from the end of today's hour on. Before the start it is false, so the drums are not refused
 * as too late.
 */
function isAsleepAgain(): boolean {
  const activity = VQGuildWorldBossMgr.activityData;
  return activity?.isOpen() === true && ServerTime.serverTime >= activity.getTime().endTime;
}

export function whyNoDrumNow(): string | undefined {
  const comesToday = VQGuildWorldBossMgr.activityData?.isOpen() === true;
  return whyNoDrum(comesToday, isAsleepAgain(), VQGuildWorldBossMgr.ins.drumCount);
}

/**
 * 0 whenever there is a reason against a drum, even if some are left for the day. Otherwise, with
 * 5 a day and 2 beaten, it gives 3.
 */
export const drumsLeft = (): number =>
  whyNoDrumNow() ? 0 : drumsADay() - VQGuildWorldBossMgr.ins.drumCount;

/** None once he can beat no more today. */
export const nextDrumPrice = (): number | undefined =>
  drumsLeft() > 0 ? drumPrice(VQGuildWorldBossMgr.ins.drumCount) : undefined;

/** In the place of a price. */
export const nextDrumDay = (): string =>
  VQGuildWorldBossMgr.activityData?.isOpen() ? "明天再敲" : "等它来了再敲";

function nextDrumText(): string {
  const price = nextDrumPrice();
  return price === undefined ? nextDrumDay() : `下一通 ${price} 玉币`;
}

/** One for all callers, as long as it stands. */
export async function showSpine(parent: DisplayNode, scale = DRUM_SCALE): Promise<void> {
  // The drum is found by its name, so a second call for the same parent adds none. Its scale is
  // then not changed either.
  if (parent.getChildByName(DRUM)) return;
  const drum = new Skeleton(VQResUrlEm.slgSpine + DRUM);
  drum.name = DRUM;
  drum.setScale(scale);
  parent.addChild(drum);
  drum.play(0, true);
}

/**
 * Draws the tiers of one kind and moves the bar to the last one reached. With 4 tiers the bar ends
 * at 600; if damage reaches the first three, its value is 2 * 200 = 400. It stands still between
 * two tiers, and relies on the rows rising by pointInterval.
 */
export function showTiers(ui: Tiers, kind: TierKind, damage: number): void {
  const tiers = tiersOf(VQGuildWorldBossMgr.ins.getBossConfig().id, kind);
  // A single tier would give a length of 0; the lower bound keeps it at 200.
  ui.m_bar.max = Math.max(1, tiers.length - 1) * TIER_STEP;
  ui.m_bar.value = 0;
  ui.m_list.setData(tiers, ({ pointInterval, showReward }, cell, index) => {
    const isReached = damage >= pointInterval;
    cell.m_style.selectedIndex = Number(index > 0);
    cell.m_state.selectedIndex = Number(!isReached);
    cell.m_kind.selectedIndex = Number(kind === TierKind.Personal);
    // Only the first reward of a tier has room in its cell.
    cell.m_reward.show(showReward.slice(0, 1));
    cell.m_need.text = StringUtils.convertNum(pointInterval);
    if (isReached) ui.m_bar.value = index * TIER_STEP;
  });
}

/** The sandworm's hollow: its hour, its mood, the drums, and what soothing it brings. */
export abstract class WormView<UI extends InfoUI> extends FUIBase<UI> {
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_GUILD_WORLD_BOSS_INFO_REFRESH,
    EventName.VQ_GUILD_BOSS_DRUM_DATA,
    EventName.VQ_GUILD_MEMBER_REFRESH,
  ];

  private readonly lock = new MsgLock();
  /**
   * The figure and waking state drawn last; see the end of redraw().
   */
  private shownWorm = "";

  override onAwake(): void {
    const ui: InfoUI = this.ui;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    offer(this, ui.m_btn_time, whyNoHour, () => open(views.VQGuildWorldBossSelectTimeView));
    offer(
      this,
      ui.m_btn_level,
      () => (VQGuildMgr.isPresident() ? VQGuildWorldBossMgr.ins.whyNoMood() : "您没有权限选择难度"),
      () => open(views.VQGuildWorldBossSelectView),
    );
    offer(this, ui.m_btn_drum, whyNoDrumNow, () => beatDrum(this.lock));
    ui.m_btn_log.onClick(this, () => open(views.VQGuildWorldBossDrumView));
    ui.m_btn_rank.onClick(this, () => open(views.VQGuildWorldBossRankView));
    ui.m_btn_rewards.onClick(this, () => open(views.VQGuildWorldBossRewardsView));
    ui.m_btn_info.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, TUTORIAL]),
    );
    ui.m_btn_claim.onClick(this, this.onClaim);
    ui.m_btn_go.onClick(this, this.onGoto2);
    VQCurrencyBar.fill(ui.m_top, this.module);
    void showSpine(ui.m_btn_drum.m_box);
  }

  override onEnable(_args?: unknown): void {
    closeWithoutGuild(this);
    E.ins.on(EventName.VQ_SLG_SetSandwormTime, this, this.onSetSandwormTime);
    this.redraw();
  }

  /**
   * The granted hour is news for the whole guild. Only the one who chose it gets the message and
   * has his choosing panel closed; for the others the page is just redrawn.
   */
  onSetSandwormTime(_startTime: string, username: string, _nickname: string): void {
    if (username === DC.selfVo.username) {
      FloatEffect.upItems("设置成功");
      FGUIManager.ins.closePanel(views.VQGuildWorldBossSelectTimeView.uiName);
    }
    this.redraw();
  }

  onGoto2(): void {
    this.close();
    goToWorm();
  }

  /**
   * Tries the reasons in order: something due is claimed; if it sleeps and he has done damage, he
   * is sent to his letters; else it tells whether he has reached each tier or still has one before
   * him.
   */
  private onClaim(): void {
    const boss = VQGuildWorldBossMgr.ins;
    if (boss.dueStage) return boss.claim();
    if (!boss.isAwake && boss.personDamage > 0)
      return FloatEffect.upItems("它睡了，没领的谢礼都在信里");
    const tiers = tiersOf(boss.getBossConfig().id, TierKind.Personal);
    const isDone = tiers.every(({ pointInterval }) => boss.personDamage >= pointInterval);
    FloatEffect.upItems(isDone ? "今天的都领完了" : "还没哄到下一档");
  }

  protected override redraw(): void {
    const ui: InfoUI = this.ui;
    const boss = VQGuildWorldBossMgr.ins;
    const row = boss.getBossConfig();
    ui.m_name.title = row.name;
    ui.m_level.setVars({ level: row.level });
    ui.m_start.setVars({ time: VQGuildWorldBossMgr.openTime.join(":") });
    ui.m_next.setVars({ time: VQGuildWorldBossMgr.preOpenTime.join(":") });
    const { activityData } = VQGuildWorldBossMgr;
    ui.m_start.visible = activityData?.isOpen() ?? false;
    ui.m_next.visible = activityData?.isOpen(-1) ?? false;
    ui.m_drums.setVars({ value: drumsLeft() });
    ui.m_price.text = nextDrumText();
    ui.m_btn_claim.grayed = boss.dueStage === 0;
    ui.m_btn_claim.m_red.visible = boss.dueStage > 0;
    ui.m_btn_go.title = boss.isAwake ? "去哄它" : "去看看";
    ui.m_own.m_value.setVars({ value: StringUtils.convertNum(boss.personDamage) });
    ui.m_all.m_value.setVars({ value: StringUtils.convertNum(boss.guildDamage) });
    showTiers(ui.m_personal, TierKind.Personal, boss.personDamage);
    showTiers(ui.m_guild, TierKind.Guild, boss.guildDamage);
    this.showTime();
    const worm = `${row.showmonster} ${boss.isAwake}`;
    // Redraws come often, but the figure is loaded again only if its id or waking state has
    // changed. What must be renewed each time has to stand above this line.
    if (this.shownWorm === worm) return;
    this.shownWorm = worm;
    void showWorm(row.showmonster, ui.m_stage, BOSS_SCALE);
  }

  private showTime(): void {
    const { m_time: line } = this.ui as InfoUI;
    const activity = VQGuildWorldBossMgr.activityData;
    if (!activity?.isOpen()) return line.stop(`开服第${activity?.tbl.typepara ?? 0}天它才醒`);
    const { startTime, endTime } = activity.getTime();
    // When the countdown ends, redraw() moves the line to the next stage. As isAwake may change at
    // that moment, the figure gets its other animation as well.
    const onEnd = () => this.redraw();
    // At exactly startTime the countdown to the end begins, and at exactly endTime the line stops.
    if (ServerTime.serverTime < startTime) line.until(startTime, { onEnd });
    else if (ServerTime.serverTime < endTime)
      line.until(endTime, { words: "正在翻身，还有{time}", onEnd });
    else line.stop("今天睡踏实了");
  }
}

/**
 * The clock's reason goes before the rank's: outside the time for choosing, the president is
 * refused as well. Undefined means that he may choose.
 */
function whyNoHour(): string | undefined {
  const reason = whyNoSetting(ServerTime.serverTime);
  return reason ?? (VQGuildMgr.isPresident() ? undefined : "您没有权限修改时间");
}

function open(view: UIInfo): void {
  FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
}

/** Outside its hour it sleeps. */
export async function showWorm(id: number, parent: DisplayNode, scale: number): Promise<void> {
  // The waking state is read after the figure has loaded, so the animation fits that moment and
  // not the call. There may be no figure to play.
  const worm = await showMonster(id, parent, scale);
  worm?.play(VQGuildWorldBossMgr.ins.isAwake ? UIAniEm.Idle : UIAniEm.Idle5, true);
}

/** To the map, or on it to the worm. */
export function goToWorm(): void {
  const { uiName } = views.VQGuildWorldView;
  // What is open would lie over the worm.
  JumpView.clearTheView();
  // A map that is still opening counts as there, so it is not asked for a second time.
  const isThere = FGUIManager.ins.getActivePanel(uiName) || FGUIManager.ins.isUIOpening(uiName);
  // From elsewhere it only goes to the map; the view is not moved to the worm in this case.
  if (!isThere) return void E.ins.event(EventName.VQ_GO_PLAY_PLAY_GUILD);
  const toWorm = () => void E.ins.event(EventName.VQ_SLG_SET_MAP_POS_TO_SANDWORM);
  const { ins: map } = VQGuildSLGDataMgr;
  // On the own map it can move at once. On another guild's map it must first change maps and wait
  // for the new objects.
  if (map.checkCurGuildIsSelfGuild()) return toWorm();
  // Another guild's is none of his.
  E.ins.offAllCaller(wayHome);
  // Clearing the old listeners first leaves one pair however often he taps. If the change is given
  // up, both go, so a later map load does not pull him to the worm.
  E.ins
    .once(EventName.VQ_SLG_GET_SLG_MAP_OBJ_INIT_SUCCESS, wayHome, toWorm)
    .once(EventName.VQ_GUILD_WORLD_GIVEN_UP, wayHome, () => E.ins.offAllCaller(wayHome));
  // Asked for last, after the listeners are in place, so that even an immediate answer is heard.
  map.changeGuildById(map.getSelfGuildId());
}
