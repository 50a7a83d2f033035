import {
  clamp,
  clock,
  device,
  DOUBLE_TAP,
  Ease,
  NodeEvent,
  stage,
  timer,
  type Tween,
  tweenMs,
  tweenSeconds,
  UIComponent,
  type UIObject,
  uiRoot,
  UIText,
} from "../../../../engine";
import { PopupType } from "../../../message/enums";
import { onDark } from "../../../res/ui/VQCommon";
import { celebrated } from "../../../res/ui/VQCommon/celebrated";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import type { ItemKey } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { isSceneInFront } from "../fakeWorld/isSceneSeen";
import type { GainLook, GainSource } from "../floatText/FloatEffect";
import { PopupCtrl } from "../popup/PopupCtrl";
import { clearPlace, type Span } from "./clearPlace";
import { bareGain, namedGain } from "./gainPrompts";
import { UnseenNews } from "./UnseenNews";
import { VQFloatPromptItem } from "./VQFloatPromptItem";

const LIFE_MS = 3000;
const SWEEP_MS = 500;
const RISE_SECONDS = 0.3;
const FADE_SECONDS = 0.3;
const GAIN_HOLD_SECONDS = 1.5;
const TEXT_HOLD_SECONDS = 2.4;
/** Older prompts are hidden: texts would reach the gains, and gains the top of the screen. */
const MOST_TEXTS = 4;
const MOST_GAINS = 5;
/** Of what auto exploration picks up without end: above them stand its progress and its rooms. */
const MOST_PICKED_UP = 2;
/** So few are read only if they come one after another without haste. */
const PICKED_UP_MS = 400;
/** A text's lower edge above the screen's, below whatever a celebration has. */
const FOOT = 16;
/** Below the currencies. */
const HEAD = 148;
/** Of a text's ground, beside its words: beyond, it has faded. */
const SIDES = 120;
/** Texts stay so near to the middle, in parts of the screen's height. */
const TEXTS_FROM = 0.2;
const TEXTS_TO = 0.8;
/** Changes of power that follow one another so fast are told as one. */
const POWER_SUM_MS = 1000;
/** By then a deed has made its own sound, if it has one. */
const OWN_SOUND_MS = 150;
/** Over windows and their pop-ups. */
const LAYER_ORDER = 95_000;
/** Of another make than `celebration`, but what they show stands where gains and texts do as well. */
const LIKE_CELEBRATIONS = new Set(
  [
    UINameConst.VQEquipReplace,
    UINameConst.VQFunctionOpenView,
    UINameConst.VQPlayerLevelLvUpViewNew,
    UINameConst.VQGetRewardView,
    UINameConst.VQGetNewPetView,
    UINameConst.VQGetNewArtifactView,
    UINameConst.VQGetNewArtifact2View,
    UINameConst.VQOldArtifactView,
    UINameConst.VQOldBookView,
    UINameConst.VQCombatStart,
    UINameConst.VQFightSettlementView,
    UINameConst.VQArenaSettlementView,
    UINameConst.VQArenaSettlementCardView,
    UINameConst.VQMagicWeaponNewGetView,
    UINameConst.VQPlayerLevelGiftPushView,
    UINameConst.VQOpenTheDoorView,
    UINameConst.VQTeamChapterYellingView,
    UINameConst.VQHookRewardUpView,
    UINameConst.VQArenaCrossFightSettlementView,
    UINameConst.VQLadderSettlementView,
    UINameConst.VQWorldBossSettlementView,
    UINameConst.VQTeamChapterSettlementView,
    UINameConst.VQTeamMapBossSettlementView,
    UINameConst.VQTeamSettlementCardView,
    UINameConst.VQTeamSettlementNPCCardView,
    UINameConst.VQPetLotteryRewardView,
    UINameConst.VQSacrificeLotteryView,
    UINameConst.VQHQLotteryView,
    UINameConst.VQDogTurntableLotteryView,
    UINameConst.VQAuctionCompanyFuResultView,
    UINameConst.VQFeedSuccessView,
    UINameConst.VQWaBaoFindView,
    UINameConst.VQGambleStoneJieGuoConfirmView,
  ].map(({ uiName }) => uiName),
);

interface Shown {
  item: UIComponent;
  createTime: number;
  upTween: Tween | null;
}

type Request<Id, Extra> = [id: Id, count: number, holdTime: number, extra: Extra];
type NamedGain = Request<ItemKey | null | undefined, GainLook>;

declare module "../../game" {
  interface Game {
    VQFloatPromptCtrl: typeof VQFloatPromptCtrl;
  }
}

/**
 * Stacks the floating notices: gains from the upper third of the screen, texts from its middle, and
 * the change of power at its head, both where they cover nothing.
 */
export class VQFloatPromptCtrl {
  static get ins(): VQFloatPromptCtrl {
    return single(VQFloatPromptCtrl);
  }

  /** What is on screen, newest first. */
  readonly itemArr: Shown[] = [];
  readonly item2Arr: Shown[] = [];
  readonly item3Arr: Shown[] = [];
  /** One at most. */
  private readonly powerArr: Shown[] = [];
  /** The last text. A double tap brings it twice. */
  private told = { content: "", at: 0 };
  private powerSum = 0;
  private powerTime = 0;
  /** What the last tap has brought: a celebration is of one deed. */
  private deed = { tappedAt: 0, power: 0 };
  private levelTime = -1;
  /** What new levels have brought whose window still waits for its turn. */
  private levelPower = 0;
  /** Oldest first. A request stays at the head until it has popped up. */
  readonly _item2DataArr: NamedGain[] = [];
  readonly _item3DataArr: Request<ItemKey, GainSource>[] = [];
  itemGap = 8;
  itemHeight = 66;
  itemHeight2 = 100;
  itemHeight3 = 70;
  private readonly news = new UnseenNews<NamedGain>();
  /** When the last gain was told, whether it has popped up or waits. */
  private gainAskedAt = 0;
  /** In milliseconds. */
  popUpTime = 200;
  /** Shifts the texts. */
  offsetY = 0;
  /** A board on which he plays: gains that would lie on its upper rows stand above it. */
  board: UIObject | undefined = undefined;
  /** Something is shown to him alone, until a tap. */
  isCelebrating = false;
  private coversGains = false;

  private readonly layer = uiRoot.addChild(
    new UIComponent().set({ name: "prompts", touchable: false, sortingOrder: LAYER_ORDER }),
  );
  private readonly gains = this.layer.addChild(new UIComponent());
  /** The names of those that are open. */
  private readonly celebrations = new Set<string>();
  /** Whoever plays a draw: a head that comes with a new pet would tell the prize ahead of it. */
  private readonly draws = new Set<object>();
  private findPlace: Span | undefined = undefined;
  private isGuided = false;
  private isTitled = false;
  /** Texts that were said while nobody looked wait here for his return. */
  private unseen: string[] | undefined = undefined;

  constructor() {
    E.ins.on(EventName.SHOW_FLOAT_PROMPT, this, this.show);
    E.ins.on(EventName.SHOW_FLOAT_PROMPT2, this, this.show2);
    E.ins.on(EventName.SHOW_FLOAT_PROMPT3, this, this.show3);
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, this.lookAgain);
    E.ins.on(EventName.VQ_ROLE_GRADE_CHANGED, this, () => (this.levelTime = clock.now));
    for (const event of [EventName.START_POPUP, EventName.POPUP_EXECUTE_COMPLETE])
      E.ins.on(event, this, () => timer.callLater(this, this.lookAgain));
    stage.on(NodeEvent.VISIBILITY_CHANGE, this, this.onVisible);
    timer.loop(SWEEP_MS, this, this.update);
  }

  /** False from the moment he looks elsewhere until his first frame: news that pass are not for him. */
  get isWatched(): boolean {
    return this.unseen === undefined;
  }

  show(content: string): void {
    if (this.unseen) {
      this.unseen = [...this.unseen, content].slice(-MOST_TEXTS);
      return;
    }
    const at = clock.now;
    if (content === this.told.content && at - this.told.at < DOUBLE_TAP.ms) return;
    this.told = { content, at };
    this.takeBack(content);
    const item = VQFloatPromptItem.createInstance();
    item.refresh(content);
    const y = this.textPlace(item);
    this.add(this.itemArr, item, uiRoot.width / 2, y + item.height / 2, TEXT_HOLD_SECONDS);
    tweenMs.from(item, { scale: 0.8 }, this.popUpTime, { ease: Ease.backOut });
    if (this.isCelebrating) return this.clearCelebration();
    this.stackTexts(y);
    // The news that it tells may bring a row there, which a view draws at the end of the next frame.
    timer.frameOnce(2, this, this.placeTexts);
  }

  /** What he taps for again and again stands there once. */
  private takeBack(content: string): void {
    const at = this.itemArr.findIndex(
      ({ item }) => (item as VQFloatPromptItem).m_desc1.text === content,
    );
    if (at < 0) return;
    const [{ item, upTween }] = this.itemArr.splice(at, 1);
    upTween?.stop();
    item.dispose();
  }

  /** The first frame after an absence covers all of it: what is shown ahead of it would be over at once. */
  private onVisible(isVisible: boolean): void {
    this.unseen ??= [];
    if (isVisible) timer.frameOnce(1, this, this.tellUnseen);
    else timer.clear(this, this.tellUnseen);
  }

  private tellUnseen(): void {
    const texts = new Set(this.unseen);
    this.unseen = undefined;
    for (const text of texts) this.show(text);
  }

  /** The nearest to the middle of the screen that is free, and not under the keyboard. */
  private textPlace({ height, m_bg, m_desc }: VQFloatPromptItem, from?: number): number {
    const seenFrom = -stage.y - uiRoot.y;
    const seenTo = seenFrom + device.clientHeight / stage.screenScale;
    const wished = from ?? uiRoot.height / 2 + this.offsetY - this.itemGap - height;
    // Few words have a wide ground all the same.
    const line = { width: Math.max(m_desc.width + SIDES, m_bg.width - SIDES), height };
    const reach = [
      Math.max(TEXTS_FROM * uiRoot.height, seenFrom),
      Math.min(TEXTS_TO * uiRoot.height, seenTo),
    ] as const;
    const others = [...spansOf(this.powerArr), ...this.gainsPlace(), ...this.findPlaces];
    return clearPlace(wished, line, reach, undefined, others);
  }

  /** The newest at `y`, the others above it. */
  private stackTexts(y: number): void {
    let top = y;
    this.itemArr.forEach((entry, index) => {
      if (index > 0) top -= this.itemGap + Math.max(this.itemHeight, entry.item.height);
      rise(entry, top, index < MOST_TEXTS);
    });
  }

  /** The words count: their ground fades at its edges. At a celebration's foot a text comes first. */
  private powerPlace(item: VQFloatPromptItem, from = 0): number {
    const { height, m_desc } = item;
    if (this.isCelebrating && this.itemArr.length === 0) return footOf(item);
    const edge = (height - m_desc.height) / 2;
    const others = [...spansOf(this.itemArr), ...this.gainsPlace()];
    const wished = Math.max(HEAD, from + edge);
    return clearPlace(wished, m_desc, [HEAD, uiRoot.height], undefined, others) - edge;
  }

  /** What floats here: whatever else looks for a place over the views keeps clear of it. */
  get places(): Span[] {
    const told = [...spansOf(this.itemArr), ...spansOf(this.powerArr)];
    return [...told, ...this.gainsPlace(), ...this.findPlaces];
  }

  /** A special find flares up there, or does no more. */
  showFind(place: Span | undefined): void {
    this.findPlace = place;
    if (place) timer.callLater(this, this.makeWay);
  }

  get showsFind(): boolean {
    return this.findPlace !== undefined;
  }

  private get findPlaces(): Span[] {
    return this.findPlace ? [this.findPlace] : [];
  }

  private get gainsFoot(): number {
    const top = this.board?.localToGlobal(0, 0);
    const edge = top ? uiRoot.globalToLocal(top.x, top.y).y : Infinity;
    return Math.min(uiRoot.height / 3, edge);
  }

  /** What those on screen will take, with those that wait for their turn. */
  private gainsPlace(): Span[] {
    const count = this.item2Arr.length + Math.max(0, this._item2DataArr.length - 1);
    if (count === 0 || !this.gains.visible) return [];
    const foot = this.gainsFoot;
    return [[foot - Math.min(count, MOST_GAINS) * (this.itemGap + this.itemHeight2), foot]];
  }

  /** In the words of a celebration, else as high on the screen as there is room. */
  showPower(change: number, isOfLevel = clock.now === this.levelTime): void {
    // It comes with the level.
    if (isOfLevel && isLevelWaiting()) return void (this.levelPower += change);
    const { lastTapTime: tappedAt } = stage.input;
    const isAnew = clock.now - this.powerTime > POWER_SUM_MS;
    if (isAnew) this.powerSum = 0;
    if (isAnew || tappedAt !== this.deed.tappedAt) this.deed = { tappedAt, power: 0 };
    this.powerTime = clock.now;
    this.powerSum += change;
    this.deed.power += change;
    this.tellPower();
  }

  private tellLevelPower(): void {
    const change = this.levelPower;
    this.levelPower = 0;
    this.showPower(change);
  }

  private tellPower(): void {
    const last = this.powerArr.pop();
    last?.item.dispose();
    const line = this.seenCelebrations.map(powerLineOf).at(-1);
    const change = line ? this.deed.power : this.powerSum;
    const [sign, colour] = change > 0 ? ["+", onDark.gain] : ["-", onDark.main];
    const points = StringUtils.convertNum(Math.abs(change));
    const words = change === 0 ? "" : `战力 ${sign}${points}`;
    if (line) {
      line.text = words;
      this.powerSum = 0;
    }
    if (line || !words) return;
    const item = VQFloatPromptItem.createInstance();
    item.refresh(`[color=${colour}]${words}[/color]`);
    item.m_bg.width = item.m_desc.width + SIDES;
    this.add(this.powerArr, item, uiRoot.width / 2, this.powerPlace(item), TEXT_HOLD_SECONDS);
    if (!last) tweenMs.from(item, { scale: 0.8 }, this.popUpTime, { ease: Ease.backOut });
    if (change > 0) timer.once(OWN_SOUND_MS, SoundUtils.ins, SoundUtils.ins.playGrowth);
  }

  show2(
    id: ItemKey | null | undefined,
    count: number,
    holdTime?: number | null,
    extra?: GainLook | null,
  ): void {
    const hold = holdTime ?? GAIN_HOLD_SECONDS;
    const next: NamedGain = [id, count, hold, { ...extra }];
    this.gainAskedAt = clock.now;
    if (!extra?.isPickedUp) timer.once(OWN_SOUND_MS, this, this.soundGain);
    // A hundred piles gathered at once would go on raining over his next windows.
    const equal = this._item2DataArr.slice(1).find((waiting) => isSameGain(waiting, next));
    if (equal) equal[1] += count;
    else this._item2DataArr.push(next);
    // A currency is seen to grow.
    if (extra?.isNews && typeof id === "number") this.news.add(equal ?? next);
    if (this._item2DataArr.length === 1) this.show2Pop();
  }

  /** What hides it has a sound of its own. */
  private soundGain(): void {
    if (this.gains.visible) SoundUtils.ins.playGain();
  }

  show3(id: ItemKey, count: number, holdTime?: number | null, extra?: GainSource | null): void {
    const source = { ...extra };
    // The caller may use its point again while the request waits.
    source.pos &&= { x: source.pos.x, y: source.pos.y };
    this._item3DataArr.push([id, count, holdTime ?? GAIN_HOLD_SECONDS, source]);
    if (this._item3DataArr.length === 1) this.show3Pop();
  }

  /** Gains stay out of sight from a draw's answer until its result has been seen. */
  hideGains(draw: object, isPlaying: boolean): void {
    if (isPlaying) this.draws.add(draw);
    else this.draws.delete(draw);
    this.lookAgain();
  }

  update(): void {
    if (this.gains.visible) this.news.pass(SWEEP_MS);
    else this.news.leaveTo([...this.celebratedViews, ...this.itemArr.map(({ item }) => item)]);
    for (const list of [this.itemArr, this.item2Arr, this.item3Arr, this.powerArr]) {
      for (let index = list.length - 1; index >= 0; index--) {
        const { item, createTime, upTween } = list[index];
        if (clock.now - createTime < LIFE_MS) continue;
        upTween?.stop();
        item.dispose();
        list.splice(index, 1);
      }
    }
  }

  private onPanel(opens: boolean, uiName: string): void {
    if (uiName === UINameConst.VQNewChapterView.uiName) this.makeWayForTitle(opens);
    // The guide's words may stand there too.
    if (uiName === UINameConst.VQGuideView.uiName) this.isGuided = opens;
    // By then it has been read, and must not come back over the fighters.
    if (!opens && uiName === UINameConst.VQCombatStart.uiName) this.forgetTexts();
    if (!opens) this.celebrations.delete(uiName);
    else if (isCelebration(uiName)) {
      this.celebrations.add(uiName);
      const line = powerLineOf(uiName);
      if (line) line.text = "";
      if (this.levelPower !== 0 && !isLevelWaiting()) timer.callLater(this, this.tellLevelPower);
      // What he has gained by it may have been told a moment before.
      if (clock.now - this.powerTime < POWER_SUM_MS) timer.callLater(this, this.tellPower);
    }
    // What his deed brings is often told just before its window closes.
    timer.callLater(this, opens || this.isJustTold ? this.makeWay : this.leaveUncovered);
    this.lookAgain();
  }

  /** A chapter's title stands where gains do: those that are still to come follow it. */
  private makeWayForTitle(opens: boolean): void {
    this.isTitled = opens;
    const isWaiting = this._item2DataArr.length > 0 && !timer.has(this, this.next2);
    if (!opens && isWaiting) this.show2Pop();
  }

  /** What he is reading moves only off the words that the closed view has covered. */
  private leaveUncovered(): void {
    if (this.isCelebrating) return;
    for (const { item } of this.powerArr)
      item.y = this.powerPlace(item as VQFloatPromptItem, item.y);
    const [newest] = this.itemArr;
    if (!newest) return;
    // Where it is going to, it may lie on what has come to light.
    if (newest.upTween) timer.once(RISE_SECONDS * 1000, this, this.leaveUncovered);
    else this.stackTexts(this.textPlace(newest.item as VQFloatPromptItem, newest.item.y));
  }

  /** What the exploration celebrates below his windows takes none of their room. */
  private get hisCelebrations(): string[] {
    const windows = FGUIManager.ins;
    return [...this.celebrations].filter((uiName) => {
      const ui = windows.getPanel(uiName)?.ui;
      return !ui || !windows.isBelowHisOwn(ui);
    });
  }

  private get celebratedViews(): UIObject[] {
    return this.seenCelebrations.flatMap((uiName) => FGUIManager.ins.getPanel(uiName)?.ui ?? []);
  }

  /** One whose icon flies off is out of sight, and its gains are not told before the icon has landed. */
  private get seenCelebrations(): string[] {
    return this.hisCelebrations.filter(
      (uiName) => FGUIManager.ins.getPanel(uiName)?.ui.alpha !== 0,
    );
  }

  /** Also when a window is out of sight before it closes. */
  lookAgain(): void {
    const isCelebrating = this.seenCelebrations.length > 0;
    if (isCelebrating !== this.isCelebrating) timer.callLater(this, this.makeWay);
    this.isCelebrating = isCelebrating;
    const coversGains = this.hisCelebrations.length > 0;
    if (this.coversGains && !coversGains) this.forgetGains();
    this.coversGains = coversGains;
    const isTaken = coversGains || this.isGuided || this.isTitled || this.draws.size > 0;
    const isVisible = !isTaken && !isListDue();
    if (isVisible && !this.gains.visible) timer.callLater(this, this.tellNews);
    this.gains.visible = isVisible;
  }

  /** What was hidden, and has gone meanwhile. */
  private tellNews(): void {
    if (!this.gains.visible) return;
    const shown = this.item2Arr.map(({ item }) => item.data);
    const lost = this.news.takeLost(
      (gain) => this._item2DataArr.includes(gain) || shown.includes(gain[3]),
    );
    for (const gain of lost) this.show2(...gain);
  }

  /** The celebration has shown them. What floats at its closing tap comes after it. */
  private forgetGains(): void {
    const isOld = ({ createTime }: Shown) => Math.min(createTime, this.gainAskedAt) < clock.now;
    if (this.item2Arr.some(isOld)) this._item2DataArr.splice(1);
    this.removeGains(isOld);
  }

  /** Over a window they would hide its title for as long as he reads that. */
  private forgetPickedUp(): void {
    const waiting = this._item2DataArr.splice(1);
    this._item2DataArr.push(...waiting.filter(([, , , look]) => !look.isPickedUp));
    this.removeGains(({ item }) => !!(item.data as GainLook).isPickedUp);
  }

  private removeGains(isMeant: (gain: Shown) => boolean): void {
    for (const entry of this.item2Arr.filter(isMeant)) {
      entry.upTween?.stop();
      entry.item.dispose();
      this.item2Arr.splice(this.item2Arr.indexOf(entry), 1);
    }
  }

  forgetTexts(): void {
    for (const { item, upTween } of this.itemArr.splice(0)) {
      upTween?.stop();
      item.dispose();
    }
  }

  /** What was said before a view opened does not lie on it; nor at the foot, once a celebration ends. */
  makeWay(): void {
    if (!isSceneInFront()) this.forgetPickedUp();
    if (this.isCelebrating) return this.clearCelebration();
    for (const { item } of this.powerArr) item.y = this.powerPlace(item as VQFloatPromptItem);
    this.placeTexts();
  }

  private placeTexts(): void {
    const [newest] = this.itemArr;
    if (newest && !this.isCelebrating)
      this.stackTexts(this.textPlace(newest.item as VQFloatPromptItem));
  }

  private get isJustTold(): boolean {
    const newest = [this.itemArr[0], this.powerArr[0]];
    return newest.some((shown) => shown && clock.now - shown.createTime < this.popUpTime);
  }

  /** Over what is celebrated the gains give way, and the newest text goes to the foot. */
  private clearCelebration(): void {
    this.itemArr.forEach(({ item, upTween }, index) => {
      upTween?.stop();
      item.y = footOf(item);
      item.visible = index === 0;
    });
    for (const { item } of this.powerArr) item.y = this.powerPlace(item as VQFloatPromptItem);
  }

  private show2Pop(): void {
    if (this.isTitled) return;
    const [id, count, holdTime, look] = this._item2DataArr[0];
    // First, so that a prompt which cannot be made does not hold up the rest.
    timer.once(isPickedByItself(look) ? PICKED_UP_MS : this.popUpTime, this, this.next2);
    const y = this.gainsFoot - this.itemHeight2;
    this.add(this.item2Arr, namedGain(id, count, look), uiRoot.width / 2, y, holdTime);
    this.tweenAllItem2();
    this.clearGains();
  }

  /** Words may have been told before them. */
  private clearGains(): void {
    const [place] = this.gainsPlace();
    const isCovered = ({ y, height }: UIComponent) =>
      place !== undefined && y < place[1] && y + height > place[0];
    for (const { item } of this.powerArr)
      if (isCovered(item)) item.y = this.powerPlace(item as VQFloatPromptItem, item.y);
    const [newest] = this.itemArr;
    if (newest && !this.isCelebrating && isCovered(newest.item))
      this.stackTexts(this.textPlace(newest.item as VQFloatPromptItem));
  }

  private next2(): void {
    this._item2DataArr.shift();
    if (this._item2DataArr.length > 0) this.show2Pop();
  }

  private show3Pop(): void {
    const [id, count, holdTime, source] = this._item3DataArr[0];
    timer.once(this.popUpTime, this, this.next3);
    const { x, y } = source.pos
      ? uiRoot.globalToLocal(source.pos.x, source.pos.y)
      : { x: uiRoot.width / 2, y: uiRoot.height / 3 };
    this.add(this.item3Arr, bareGain(id, count, source), x, y - this.itemHeight3 / 2, holdTime);
    this.tweenAllItem3();
  }

  private next3(): void {
    this._item3DataArr.shift();
    if (this._item3DataArr.length > 0) this.show3Pop();
  }

  private tweenAllItem2(): void {
    const foot = this.gainsFoot;
    this.item2Arr.forEach((entry, index) => {
      const height = entry.item instanceof VQFloatPromptItem ? this.itemHeight : this.itemHeight2;
      const most = isPickedByItself(entry.item.data as GainLook) ? MOST_PICKED_UP : MOST_GAINS;
      const isSeen = index < most;
      rise(entry, foot - (this.itemGap + height) * (index + 1), isSeen);
    });
  }

  /** A prompt without a point of its own stands on the base line of the one before it. */
  private tweenAllItem3(): void {
    let baseLine = uiRoot.height / 3;
    for (let index = this.item3Arr.length - 1; index >= 0; index--) {
      const entry = this.item3Arr[index];
      const { pos } = entry.item.data as GainSource;
      if (pos) baseLine = uiRoot.globalToLocal(pos.x, pos.y).y;
      rise(entry, baseLine - (this.itemGap + this.itemHeight3) * (index + 1), index < MOST_GAINS);
    }
  }

  /** Puts a prompt on screen, where it fades after its hold time. */
  private add(list: Shown[], item: UIComponent, middle: number, y: number, hold: number): void {
    const x = clamp(middle - item.width / 2, 0, Math.max(0, uiRoot.width - item.width));
    const parent = list === this.item2Arr ? this.gains : this.layer;
    parent.addChild(item).setXY(x, y);
    list.unshift({ item, createTime: clock.now, upTween: null });
    const delay = Math.min(this.popUpTime / 1000 + hold, LIFE_MS / 1000 - FADE_SECONDS);
    tweenSeconds.to(item, { alpha: 0 }, FADE_SECONDS, { delay });
  }
}

game.VQFloatPromptCtrl = VQFloatPromptCtrl;

/** Whether it shows something alone, until a tap. */
export const isCelebration = (uiName: string): boolean => {
  const ui = FGUIManager.ins.getPanel(uiName)?.ui;
  return LIKE_CELEBRATIONS.has(uiName) || (!!ui && celebrated.has(ui));
};

function powerLineOf(uiName: string): UIText | undefined {
  const line = FGUIManager.ins.getPanel(uiName)?.ui.getChild("m_power");
  return line instanceof UIText ? line : undefined;
}

const isPickedByItself = ({ isPickedUp }: GainLook): boolean =>
  !!isPickedUp && (game.VQAutoExploreMgr?.ins.isOpen ?? false);

const isLevelWaiting = (): boolean =>
  Boolean(PopupCtrl.ins.getQueue(PopupType.VQRoleLvUp)?.executorArr.length);

/** The list of what he has just been given waits for a fight or another popup to end: it tells the gains, once. */
const isListDue = (): boolean =>
  PopupCtrl.ins.isToCome(PopupType.Settlement) &&
  (PopupCtrl.ins.isShowing || !!FGUIManager.ins.getActivePanel(UINameConst.VQCombat.uiName));

/** But for their amounts. */
function isSameGain(one: Request<unknown, GainLook>, other: Request<unknown, GainLook>): boolean {
  const [[id, , hold, look], [otherId, , otherHold, otherLook]] = [one, other];
  const isSameLook =
    look.icon === otherLook.icon &&
    look.name === otherLook.name &&
    !look.isPickedUp === !otherLook.isPickedUp;
  return id === otherId && hold === otherHold && isSameLook;
}

const spansOf = (shown: readonly Shown[]): Span[] =>
  shown.filter(({ item }) => item.visible).map(({ item: { y, height } }) => [y, y + height]);

const footOf = ({ height }: UIComponent): number => uiRoot.height - FOOT - height;

function rise(entry: Shown, y: number, isSeen: boolean): void {
  entry.item.visible = isSeen;
  entry.upTween?.stop();
  entry.upTween = tweenSeconds.to(entry.item, { y }, RISE_SECONDS, {
    ease: Ease.circOut,
    onComplete: () => (entry.upTween = null),
  });
}
