/*
 * Shows one event picked by an argument string, works out whether its demands are met and carries
 * it out when the button is pressed. Opening clears what the last event left, then fills the view
 * from a passing event or from a side line, whose type decides which demand is shown. The demand
 * helpers leave their verdict in `hindrance`, and the button only floats that text while it is not
 * empty. A team match, once set, takes over the button and keeps redraws away from the demands.
 * The chosen helpers live outside the view and are emptied when it is disabled.
 */
import { timer, type UIText } from "../../../../../engine";
import { ExploreEventType } from "../../../../message/enums";
import { type CostCell, UI_VQBigWorldNormalTip } from "../../../../res/ui/VQBigWorld";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FUIBase, UINameConst } from "../../../manager/FGUI";
import * as T from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { StringUtils } from "../../../utils/StringUtils";
import { PowerTextChangePropEm, setPowerText } from "../../../utils/VQViewUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { VQCommonIcon } from "../../item/VQCommonIcon";
import { JumpView } from "../../jump/JumpView";
import { playSearch } from "../../VQTeam/matchBar";
import {
  openPassingEvent,
  type PassingEvent,
  passingEvents,
  passingSecondsLeft,
} from "../passingEvents";
import {
  ExploreEvtStateEm,
  fittingPet,
  idleGainsOf,
  itemRowOf,
  MOST_HELPERS,
  ownsArtifact,
  rewardOf,
  stateOf,
  wantedPets,
} from "../rules";
import { gainWords } from "../gainWords";
import { descOf, pictureOf, verbOf } from "../sideLineLooks";
import { canStillCome, chosenSupporters, showFace } from "../supporters";
import { VQBigWorldMapMgr } from "../VQBigWorldMapMgr";
import { markSeen } from "../VQBigWorldSmallMapRedData";
import { TeamMatch } from "./TeamMatch";

/** The pages of the buttons' `m_showState`. */
enum GoState {
  Locked,
  /**
   * Stays on when no condition is shown, as with costs, plain rewards and passing events.
   */
  Free,
  Unlocked,
}

/** What an event asks and gives, and the button that carries it out. Argument: "id,fromBigWorld,mode". */
export class VQBigWorldNormalTip extends FUIBase<UI_VQBigWorldNormalTip> {
  static override ui = UI_VQBigWorldNormalTip;
  override closesOnMask = false;
  /** The exploration goes on below it, and may bring what is asked for. */
  protected override readonly follows = [
    EventName.STOCK_CHANGED,
    EventName.VQ_COMBAT_POWER_CHANGED,
    EventName.OPEN_CLOSE_PANEL, // the picker of helpers
    EventName.VQ_QUIT_GUILD,
  ];

  /** A side line, or the guid of a quick-spend event. */
  private _evtId: number | string = 0;
  /**
   * Also decides whether a click on the mask closes the view.
   */
  private _isOpenFromBigWorld = false;
  /**
   * Undefined for a passing event, which is how onGo() tells it from a side line.
   */
  private _evtType: ExploreEventType | undefined;
  /**
   * Filled for passing events; with a side line the timer finds nothing to update.
   */
  private _cdLabDatas: [event: PassingEvent, label: UIText][] = [];
  private team: TeamMatch | undefined;
  /** Why the event cannot be carried out yet. */
  private hindrance = "";
  /**
   * One icon per cell, used again when the list is refilled. The weak keys don't keep discarded
   * cells alive.
   */
  private readonly icons = new WeakMap<CostCell, VQCommonIcon>();

  override onAwake(): void {
    const { ui } = this;
    ui.m_mask.onClick(this, () => this._isOpenFromBigWorld && this.close());
    ui.m_comp_btn.m_btn_gogogo.onClick(this, this.onGo);
  }

  override onEnable(args: string | number = ""): void {
    const [id, fromBigWorld, mode] = String(args).split(",");
    // A guid that is no number stays a string; showPassingEvent() and onGo() compare through
    // String() either way.
    this._evtId = Number.isNaN(Number(id)) ? id : Number(id);
    this._isOpenFromBigWorld = Boolean(Number(fromBigWorld));
    // Has to come before either branch, since it also resets the type, team and hindrance that
    // they set.
    this.clear();
    timer.loop(1000, this, this.refreshCDLab);
    if (Number(mode)) return this.showPassingEvent();
    const line = T.VQExploreSideEventTbl.getCfg(Number(this._evtId));
    if (line) this.showSideLine(line);
  }

  override onDisable(): void {
    // Emptied in place, so helpers picked for this event don't carry over to the next. onGo() must
    // therefore read them before it closes the view.
    chosenSupporters().length = 0;
    playSearch(this, false);
  }

  protected override redraw(): void {
    const line = T.VQExploreSideEventTbl.getCfg(Number(this._evtId));
    // A side line's button is visible only while it is active. One that was already finished when
    // opened stops here and stays open with its "已完成", instead of being closed by the check below.
    if (!line || !this.ui.m_comp_btn.visible) return;
    const land = VQBigWorldMapMgr.ins.getMapDataByMapId(line.geologyId);
    // Another way may have finished it meanwhile.
    if (stateOf(land, line.id) === ExploreEvtStateEm.Finish) this.close();
    else if (!this.team) this.showDemands(line);
  }

  /**
   * The fixed parts are filled first, then the state decides the rest. A finished line shows just
   * that it is done, an active one gets the button and its demands, and one in another state shows
   * its demands without a button.
   */
  protected showSideLine(line: T.VQExploreSideEventTbl): void {
    const { ui } = this;
    // Set before anything else, because showDemands() and showCosts() read it.
    this._evtType = line.exploreSideType;
    ui.m_title.title = line.note2;
    ui.m_icon.url = pictureOf(line);
    ui.m_lab_name.text = line.name;
    ui.m_lab_desc.text = descOf(line);
    ui.m_comp_btn.m_btn_gogogo.title = verbOf(line);
    this.showRewards(rewardOf(line));
    this.showGains(idleGainsOf(line));
    if (this._evtType === ExploreEventType.Notes) this.showNote(line.exploreSideEventId);

    const land = VQBigWorldMapMgr.ins.getMapDataByMapId(line.geologyId);
    const state = stateOf(land, line.id);
    ui.m_comp_btn.visible = state === ExploreEvtStateEm.Active;
    if (state === ExploreEvtStateEm.Finish) return this.showCondition("已完成", true);
    // A line looked at before it is active stays unseen.
    if (state === ExploreEvtStateEm.Active) markSeen(line.id);
    this.showDemands(line);
    // A Power event already gives the figure it needs in its condition.
    if (this._evtType !== ExploreEventType.Power) this.refreshBtnRecommend(line.id);
  }

  protected showGains(gains: readonly T.ItemPair[]): void {
    this.ui.m_lab_gain.visible = gains.length > 0;
    this.ui.m_lab_gain.text = gainWords(gains);
  }

  private clear(): void {
    const { ui } = this;
    const { m_page, m_list_friends, m_list_team, m_comp_cost, m_comp_reward, m_comp_lock } = ui;
    for (const part of [
      m_page,
      m_list_friends,
      m_list_team,
      m_comp_cost,
      m_comp_reward,
      m_comp_lock,
    ])
      part.visible = false;
    for (const part of [ui.m_lab_gain, ui.m_comp_recomm, ui.m_lab_cd, ui.m_comp_btn.m_btn_match])
      part.visible = false;
    ui.m_comp_btn.m_showState.selectedIndex = GoState.Free;
    // onGo() branches on these; a leftover team or type would make the button act for the previous
    // event.
    this._evtType = this.team = undefined;
    this._cdLabDatas = [];
    this.hindrance = "";
  }

  /**
   * Runs on opening and again on redraws, so each case sets its parts afresh instead of adding to
   * them. A type without a case, such as Notes, leaves the button free.
   */
  private showDemands(line: T.VQExploreSideEventTbl): void {
    const id = line.exploreSideEventId;
    switch (this._evtType) {
      case ExploreEventType.SpecialItem:
        return this.showCosts(itemRowOf(line)?.cost ?? []);
      case ExploreEventType.Power:
        return this.refreshPower(id);
      case ExploreEventType.Artifact: {
        const wanted = T.VQExploreSideEventArtifactTbl.getCfg(id)?.condition ?? 0;
        const words = `需要古董“${T.VQArtifactTbl.getCfg(wanted)?.name}”`;
        return this.showCondition(words, ownsArtifact(DC.selfVo, wanted));
      }
      case ExploreEventType.Pet: {
        // The words name the first wanted pet, so the list must hold at least one; whether the
        // demand is met is left to fittingPet().
        const [least] = wantedPets(line);
        const words = `需要灵兽“${least.name}”，品质“${T.VQQualityTbl.getCfg(least.quality)?.quality}”以上`;
        return this.showCondition(words, fittingPet(DC.selfVo, line) !== undefined);
      }
      case ExploreEventType.Element:
        return this.showSupporters(id);
      case ExploreEventType.Roulette: {
        const wheel = T.VQExploreSideEventRouletteTbl.getCfg(id);
        // Shown for information: showCosts() lets a lack of items hold up the button for
        // SpecialItem alone.
        this.showCosts(wheel?.cost ?? []);
        const land = VQBigWorldMapMgr.ins.getMapDataByMapId(line.geologyId);
        // Places in the bonus list, so a 2 in it marks the entry at place 2 as claimed. If the
        // land or line has no record, the undefined result falls back to showRewards()'s empty
        // default.
        const won = land?.subLineArr.find(({ subLineId }) => subLineId === line.id)?.roulettes;
        return this.showRewards(wheel?.bonus ?? [], "可能转到", won);
      }
      case ExploreEventType.Dixue:
        // Takes the place of the rewards that showSideLine() put in the same part.
        return this.showRewards(T.VQExploreSideEventDixueTbl.getCfg(id)?.reward1 ?? [], "可能挖到");
      case ExploreEventType.TeamChallenge:
        this.showRewards(T.VQExploreSideEventTeamFightTbl.getCfg(id)?.itemshow ?? []);
        // Made once per opening: redraw() skips the demands while a team is set, otherwise each
        // followed event would start another match.
        this.team = new TeamMatch(this.ui, id);
        return this.team.start(this);
    }
  }

  private showPassingEvent(): void {
    const { ui } = this;
    const event = passingEvents().find(({ guid }) => guid === String(this._evtId));
    // It may have passed between the click and the opening, and then there is nothing to show.
    if (!event) return this.close();
    ui.m_title.title = "奇遇";
    ui.m_icon.url = event.icon;
    ui.m_lab_name.text = event.row.name;
    ui.m_lab_desc.text = event.row.desc;
    ui.m_lab_cd.visible = true;
    // Written at once, as the timer's first tick comes only a second later.
    ui.m_lab_cd.text = DateUtil.getHMS_countdown(passingSecondsLeft(event));
    this._cdLabDatas.push([event, ui.m_lab_cd]);
    this.showRewards(event.row.reward ?? []);
  }

  private showNote(id: number): void {
    const page = T.VQExploreSideEventNotesTbl.getCfg(id);
    this.ui.m_page.visible = true;
    this.ui.m_lab_note.text = `[b]${page?.noteTitle}[/b]\n${page?.noteDesc}`;
  }

  /** `won`: the places of those that have come and don't come again. */
  private showRewards(
    rewards: readonly T.ItemPair[],
    title = "奖励",
    won: readonly number[] = [],
  ): void {
    this.ui.m_comp_reward.visible = rewards.length > 0;
    this.ui.m_comp_reward.m_title.text = title;
    this.ui.m_comp_reward.m_list_cost.show(rewards, { claimed: (at) => won.includes(at) });
  }

  /**
   * With 3 owned of 5 needed, the cell shows a red 3/5 and, for a SpecialItem, the hindrance
   * becomes the item's name with "不足". The hindrance is written either way, so gaining the missing
   * items frees the button on the next redraw.
   */
  private showCosts(costs: readonly T.ItemPair[]): void {
    const isPaidHere = this._evtType === ExploreEventType.SpecialItem;
    // Only the first item that falls short is named.
    const lacking = costs.find(([key, cost]) => DC.getItemCostNum(key) < cost);
    this.hindrance = isPaidHere && lacking ? `${ItemMgr.getItemName(lacking[0])}不足` : "";
    this.ui.m_comp_cost.visible = costs.length > 0;
    this.ui.m_comp_cost.m_list_cost.setData(costs, ([key, cost], cell) => {
      // A cell that is filled again keeps its icon instead of getting a second one over the same
      // m_item.
      const icon = this.icons.get(cell) ?? new VQCommonIcon(cell.m_item);
      const owned = DC.getItemCostNum(key);
      this.icons.set(cell, icon);
      icon.setData(ItemMgr.getItemData(key, cost));
      cell.m_showCost.selectedIndex = Number(isPaidHere);
      cell.m_lab_cost.text = `[color=${owned >= cost ? "#00ff00" : "#ff0000"}]${owned}[/color]/${cost}`;
    });
  }

  private showSupporters(contestId: number): void {
    const { m_list_friends: seats } = this.ui;
    // The same filter as in onGo(), so the sum shown here counts the helpers that are sent.
    const chosen = chosenSupporters().filter(canStillCome);
    seats.visible = true;
    // The list has MOST_HELPERS seats however many are chosen; past the last helper, at() gives
    // undefined and the seat shows as empty.
    seats.setData(Array.from({ length: MOST_HELPERS }), (_, seat, index) => {
      const one = chosen.at(index);
      // Set before the check for an empty seat, because an empty one must open the picker too.
      seat.setClick(() => JumpView.openNamed(UINameConst.VQBigWorldFriendTip.uiName, contestId));
      seat.m_isDataEmpty.selectedIndex = Number(!one);
      if (!one) return;
      seat.m_lab_name.text = one.nickName;
      seat.m_lab_value.text = `+${one.elementValue}`;
      showFace(seat, one);
    });
    const need = T.VQExploreSideEventElementTbl.getCfg(contestId)?.condition ?? 0;
    // With 100 needed, helpers of 30 and 80 make 110 and the condition holds. A missing table row
    // makes the need 0, which holds even with no helpers.
    const sum = chosen.reduce((total, one) => total + one.elementValue, 0);
    this.showCondition(`合力达到${need}（当前${sum}）`, sum >= need);
  }

  private refreshPower(id: number): void {
    const need = T.VQExploreSideEventPowerTbl.getCfg(id)?.condition ?? 0;
    const { combatPower: own } = DC.selfVo;
    const colour = own >= need ? "#28dd3a" : "#ff4040";
    // Converted for display only; the comparisons use the raw numbers, so rounding in the text
    // can't change the outcome.
    const [needed, owned] = [need, own].map((power) => StringUtils.convertNum(power));
    this.showCondition(`战力达到${needed}（当前[color=${colour}]${owned}[/color]）`, own >= need);
  }

  /**
   * The one place that sets the lock, the button's page and the hindrance together, so they can't
   * disagree. The words of an unmet condition are also what onGo() floats as the refusal.
   */
  private showCondition(words: string, holds: boolean): void {
    const { m_comp_lock: lock, m_comp_btn: buttons } = this.ui;
    lock.visible = true;
    lock.m_unlock.selectedIndex = Number(holds);
    lock.m_lab_condition.text = words;
    buttons.m_showState.selectedIndex = holds ? GoState.Unlocked : GoState.Locked;
    this.hindrance = holds ? "" : words;
  }

  private refreshBtnRecommend(id: number): void {
    const { m_comp_recomm: part } = this.ui;
    const line = T.VQExploreSideEventTbl.getCfg(id);
    part.visible = Boolean(line?.power);
    // A missing line or a power of 0 has no recommendation, and the part stays hidden.
    if (!line?.power) return;
    const power = line.getPower();
    // Called before the text is built, since its result picks the colour: non-zero takes the
    // colour the title has after the call, 0 takes the fixed green.
    const isShort = setPowerText(PowerTextChangePropEm.TextColor, part.m_title, power) !== 0;
    const colour = isShort ? part.m_title.color : "#248303";
    part.m_title.text = `[color=#443F3B]推荐战力：[/color][color=${colour}]${StringUtils.convertNum(power)}[/color]`;
  }

  private refreshCDLab(): void {
    for (const [event, label] of this._cdLabDatas) {
      const seconds = passingSecondsLeft(event);
      // Closing ends the loop as well; with no time left the event can't be started from here.
      if (seconds === 0) return this.close();
      label.text = DateUtil.getHMS_countdown(seconds);
    }
  }

  /**
   * The order matters: a hindrance stops everything, a team match creates its room and leaves the
   * view open, and only then is the event itself carried out.
   */
  private onGo(): void {
    if (this.hindrance) return FloatEffect.upItems(this.hindrance);
    if (this.team) return this.team.createRoom();
    // Event and helpers are fetched before close(), which leads to onDisable() emptying the chosen
    // helpers; map() has made a separate list by then.
    const event = passingEvents().find(({ guid }) => guid === String(this._evtId));
    const helpers = chosenSupporters()
      .filter(canStillCome)
      .map((one) => one.username);
    // First, so that its music does not end that of a fight or a dungeon.
    this.close();
    // The id and type are still valid after closing, as they are reset only on the next opening. A
    // passing event that has run out meanwhile leaves nothing to do but close.
    if (this._evtType !== undefined)
      VQBigWorldMapMgr.ins.evtGoGoGo(Number(this._evtId), this._isOpenFromBigWorld, helpers);
    else if (event) openPassingEvent(event);
  }
}
