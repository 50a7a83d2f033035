import { packages, timer, uiRoot } from "../../../../engine";
import { SoundEnum, UILayerType } from "../../../message/enums";
import type { TeamInviteBtn } from "../../../res/ui/VQTeamBtn";
import { isBusy } from "../../manager/busy";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { TRY_AGAIN_MS } from "../../manager/FGUI/loadFailure";
import { SoundUtils } from "../../manager/SoundUtils";
import { clearPlace, type Span } from "../VQFloatPromptItem/clearPlace";
import { isCelebration } from "../VQFloatPromptItem/VQFloatPromptCtrl";

const PACKAGE = "res/ui/VQTeamBtn";
/** Where the letters' list has its hide button: the list opens over this one. */
const TOP = 1059;
/** From one button to the next, where letters of two kinds wait. */
const PITCH = 124;
/** Beside the column of entrances, in line with the first three; these lie by the screen's middle. */
const BESIDE = { left: 194, centerY: -406, pitch: -176 };
/** On the guild's map, where armies and finds line both edges: over the column of entrances. */
const ABOVE = { right: 26, top: 270, pitch: 150 };
/** They lie below that place. */
const MAP_TIP = /^VQGuild(World|RuinHunt)Tip[1-8]$|^VQGuildWorldBossTeamInfo/;
/** At the edge of any other screen it keeps clear of all but a window's rows, which it just touches. */
const EDGE = { width: 78, height: PITCH };
/** So far its number stands out above it. */
const NUMBER = 12;
const REACH = [160, 1700] as const;
/** The squares of the expedition's board reach the edge below it, and so does a mate in the team's room. */
const OVER_BOARD = 480;
const FILLED_MS = 500;
/** By then a view has been laid out and drawn: to look at it any earlier would add its whole layout to the tap. */
const DRAWN_FRAMES = 2;
/** A tab's page, or what a throw of the dice brings, comes to the edge later. */
const LOOK_MS = 2000;
const NAME = "letters";
/** The letters of a team lie in a drawer at that edge: no button of another kind lies on it. */
const DRAWERS = [UINameConst.VQTeamInviteListView, UINameConst.VQCSTeamCInviteListView].map(
  ({ uiName }) => uiName,
);
const [INVITATIONS, APPLICATIONS] = [0, 1];
const BY_TAP = -1;

/**
 * A button over all screens that tells of invitations to a team and applications to the player's
 * own. Each kind of team has a controller that says what it counts and which list it opens.
 */
export abstract class LetterBtnCtrl {
  hasViewConflict = false;
  stateConflict = false;
  btnShow = false;

  /** Views that deal with the same letters. */
  protected abstract readonly conflictViewNames: readonly string[];
  /** The page of the button that tells whose letters they are. */
  protected abstract readonly look: number;

  private isChanged = false;
  private isCelebrating = false;
  /** The camp's market lies open, where the button is there. */
  private isMarketOpen = false;
  private _btnShowCount = 0;
  /** The letters that he has heard of. */
  private heardCount = 0;
  private _btnVisible = false;
  private button: TeamInviteBtn | undefined;
  private isLoading = false;

  protected abstract count(): [invitations: number, applications: number];
  protected abstract openList(tab: number): void;

  get btnShowCount(): number {
    return this._btnShowCount;
  }
  set btnShowCount(count: number) {
    if (count === this._btnShowCount) return;
    this._btnShowCount = count;
    if (this.button) this.button.m_red.count = count;
  }

  get btnVisible(): boolean {
    return this._btnVisible;
  }
  set btnVisible(visible: boolean) {
    if (visible === this._btnVisible) return;
    this._btnVisible = visible;
    if (this.button) {
      this.button.visible = visible;
      if (visible) lineUp();
      else lineUpSoon();
    } else if (visible) void this._createBtn();
  }

  onlogin(): void {
    E.ins
      .on(EventName.UI_TOP_PAGE_CHANGED, this, this.onTopViewChanged)
      .on(EventName.ON_BLACKBOARD_VALUE_CHANGED, this, this.onStateChanged)
      .on(EventName.VQ_MARKET_OPEN_CLOSE, this, (isOpen) => {
        this.isMarketOpen = isOpen;
        this.updateVisble();
      });
    timer.callLater(this, () => {
      this.onTopViewChanged();
      // A guide may have begun before the main screen came.
      this.onStateChangeHandler();
      this.updateCount(false, INVITATIONS);
    });
  }

  onTopViewChanged(): void {
    lineUpSoon();
    // What a view lists comes after it.
    timer.once(FILLED_MS, LetterBtnCtrl, lineUpFilled);
    const { pageNameOrderList, topPageName } = FGUIManager.ins;
    this.hasViewConflict = pageNameOrderList.some((name) => this.conflictViewNames.includes(name));
    this.isCelebrating = isCelebration(topPageName);
    this.updateVisble();
  }

  /** Several changes in a frame are looked at once. */
  onStateChanged(): void {
    if (this.isChanged) return;
    this.isChanged = true;
    timer.callLater(this, this.onStateChangeHandler);
  }

  onStateChangeHandler(): void {
    this.isChanged = false;
    this.stateConflict = FGUIManager.isSpecial2();
    this.updateVisble();
    this.call();
  }

  updateCount(autoOpen: boolean, index: number): void {
    const [invitations, applications] = this.count();
    const total = invitations + applications;
    const hasLetters = total > 0;
    if (hasLetters !== this.btnShow) {
      this.btnShow = hasLetters;
      this.updateVisble();
    }
    this.btnShowCount = total;
    this.call();
    if (autoOpen && hasLetters && !this.hasViewConflict && !isBusy()) this._onClickChatBtn(index);
  }

  _onClickChatBtn(index = INVITATIONS): void {
    const [invitations, applications] = this.count();
    const fullest = invitations === 0 && applications > 0 ? APPLICATIONS : INVITATIONS;
    this.openList(index === BY_TAP ? fullest : index);
  }

  /** What came during a guide, a fight or a story is heard after it. */
  private call(): void {
    if (this.stateConflict) return;
    if (this.btnShowCount > this.heardCount)
      SoundUtils.ins.playSoundById(SoundEnum.VQ_SOMEBODY_WAITS);
    this.heardCount = this.btnShowCount;
  }

  private updateVisble(): void {
    const { topPageName } = FGUIManager.ins;
    const isAtMarket = this.isMarketOpen && topPageName === UINameConst.VQMainCampsiteView.uiName;
    const isAlone =
      this.hasViewConflict || this.isCelebrating || isAtMarket || DRAWERS.includes(topPageName);
    this.btnVisible = this.btnShow && !isAlone && !this.stateConflict;
  }

  private async _createBtn(): Promise<void> {
    if (this.button || this.isLoading) return;
    this.isLoading = true;
    await packages.load(PACKAGE);
    const loaded = await import("../../../res/ui/VQTeamBtn").catch(() => undefined);
    this.isLoading = false;
    if (!loaded) return void timer.once(TRY_AGAIN_MS, this, this._createBtn);
    const button = (this.button = loaded.TeamInviteBtn.create());
    button.zOrder = UILayerType.Hourse;
    button.name = NAME;
    button.onClick(this, () => this._onClickChatBtn(BY_TAP));
    button.m_state.selectedIndex = this.look;
    button.visible = this.btnVisible;
    button.m_red.count = this.btnShowCount;
    uiRoot.addChild(button);
    lineUp();
  }
}

/**
 * None covers another, nor an entrance: of these the main screen, the camp and the guild's map have the
 * edge full. On the same screen each stays where it is for as long as it covers nothing.
 */
function lineUp(isSameScreen = false): void {
  const { VQMainView, VQMainCampsiteView, VQGuildWorldView } = UINameConst;
  const { ExpeditionMainView, VQTeamCreateView } = UINameConst;
  const { topPageName } = FGUIManager.ins;
  const isFull = [VQMainView, VQMainCampsiteView].some(({ uiName }) => uiName === topPageName);
  const shown = uiRoot.children.filter(({ name, visible }) => name === NAME && visible);
  const taken: Span[] = [];
  const isHigh = [ExpeditionMainView, VQTeamCreateView].some(
    ({ uiName }) => uiName === topPageName,
  );
  let wished = (isHigh ? OVER_BOARD : TOP) - NUMBER;
  shown.forEach((button, at) => {
    const place = { left: undefined, right: undefined, top: undefined, centerY: undefined };
    if (isFull) {
      const { left, centerY, pitch } = BESIDE;
      Object.assign(place, { left, centerY: centerY + at * pitch });
    } else if (topPageName === VQGuildWorldView.uiName || MAP_TIP.test(topPageName)) {
      const { right, top, pitch } = ABOVE;
      Object.assign(place, { right: right + at * pitch, top });
    } else {
      const top = clearPlace(isSameScreen ? button.y - NUMBER : wished, EDGE, REACH, 0, taken);
      Object.assign(place, { left: 0, top: top + NUMBER });
      wished = top + PITCH;
      taken.push([top, wished]);
    }
    (button as TeamInviteBtn).set(place);
  });
  if (shown.length > 0) timer.once(LOOK_MS, LetterBtnCtrl, lookAgain);
}

const lineUpSoon = () => timer.frameOnce(DRAWN_FRAMES, LetterBtnCtrl, lineUp);
const lineUpFilled = () => lineUp();
const lookAgain = () => lineUp(true);
