/*
 * Decides which camp buildings look unlocked and plays a scene for a function that has opened but
 * is not yet recorded as built. onAwake maps functions to buildings and starts the first guide;
 * playBuild locks the building and shows its dialog, satrtBuild masks the screen and scrolls
 * there, scrollEnd plays the opening, and buildFinish records the function under BUILT and looks
 * for the next. curGuide and stage hold the running scene, so that dialog, page and timer
 * callbacks can tell whether they still apply. onAwake has to run first, as it sets panel.
 */
import { type Callback, releaseOwner, timer, type UIObject } from "../../../../engine";
import { CustomIndexEm, CustomKey, FunctionOpenType } from "../../../message/enums";
import type { CampBuilding, UI_VQMainCampsiteView } from "../../../res/ui/VQMainCampsite";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { playOpening } from "../VQMain/view/gates";
import { isCalm } from "../VQNoviceGuide/data/guideScreens";
import { holdPopups } from "../popup/besidePopups";
import { campGates } from "./campGates";

const { Dog, ExploreLand, FreePower, Partner, YaoMingLu } = FunctionOpenType;

/** The functions whose buildings the player has seen open. */
const BUILT = [CustomIndexEm.VQMainCampsiteGuild, CustomKey.VQMainCampsiteGuild] as const;
/** A jump asks for its window just after the camp; the novice guide points a little later than this. */
const SETTLE_MS = 200;
const BUILDING_MS = 900;
const KEPT_VIEWS = [
  "VQMainView",
  "VQMainCampsiteView",
  "VQGuideView",
  "VQNoticeView",
  "VQMainBottomView",
  "VQDialogView",
  "MaskView",
];

export interface BuildGuide {
  /** Without its "m_". */
  buildName: string;
  type: FunctionOpenType;
  config: { dialog: number };
}

/** Keeps the buildings' locks in step with the functions, and shows each new building being built. */
export class VQCampsiteGuideViewCtr {
  /**
   * Rows without a function or a dialog have no scene; slice(2) turns m_comp_dog into comp_dog.
   */
  static readonly needGuildIds: readonly BuildGuide[] = campGates.flatMap(
    ({ name, type, dialog }) =>
      type && dialog ? [{ buildName: name.slice(2), type, config: { dialog } }] : [],
  );

  scrollSpeed = 1;
  /** The steps still to scroll; positive is to the right. */
  scrollPrecent = 0;
  curGuide: BuildGuide | undefined = undefined;
  readonly builds = new Map<number, CampBuilding>();
  panel!: UI_VQMainCampsiteView["m_panel"]["m_content"];

  /**
   * Moves from asked to story when the dialog comes to the top, and to masked when the scroll
   * starts; a new or ended guide goes back to asked.
   */
  private stage: "asked" | "story" | "masked" = "asked";

  constructor(readonly ui: UI_VQMainCampsiteView) {}

  get destroyed(): boolean {
    return this.ui.isDisposed;
  }

  get isBuilding(): boolean {
    return !!this.curGuide || this.pending().length > 0;
  }

  /** At each opening of the camp. */
  onAwake(): void {
    this.panel = this.ui.m_panel.m_content;
    for (const { name, type } of campGates) {
      // A building without a function is open from the start; where two share a function, the map
      // keeps the first.
      if (!type) this.panel[name].m_ctr_lock.selectedIndex = 1;
      else if (!this.builds.has(type)) this.builds.set(type, this.panel[name]);
    }
    // What is open at the first visit has always stood there.
    if (!DC.getCustomData(...BUILT)) DC.setCustomData(...BUILT, this.pending().map(typeOf));
    // Needs the filled map, because getOpenArr lists its keys.
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, this.getOpenArr());
    E.ins
      .on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.onDialogViewShowCompleted)
      .on(EventName.UI_TOP_PAGE_CHANGED, this, this.onTopPageChanged)
      .on(EventName.VQ_DOG_INTERACT_INIT, this, () => this.setOpenState(Dog, true));
    // They would be closed with the other windows, unread.
    holdPopups(this, () => this.curGuide !== undefined);
    this.startGuide();
  }

  /** A guide that is cut short comes again at the next visit. */
  onDisable(): void {
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, this.getOpenArr());
    releaseOwner(this);
    this.scrollPrecent = 0;
    this.buildGuideEnd();
  }

  getOpenArr(): number[] {
    // The last two are watched as well, since refreshOpenState treats them apart from the mapped
    // buildings.
    return [...this.builds.keys(), FreePower, ExploreLand];
  }

  setOpenState(id: number, open: boolean): void {
    this.refreshOpenState(id, open);
    // The line above may just have unlocked a building that still waits for its scene; the waiting
    // ones are locked again here.
    for (const { type } of this.pending()) this.showLock(this.builds.get(type), false);
    if (open) this.startGuide();
  }

  playOpenEffect(id: number, callback?: Callback | null): void {
    playOpening(this, id, callback);
  }

  refreshOpenState(id: number, isopen: boolean): void {
    // A change of either function asks for Partner anew, so the isopen passed in does not decide
    // the fire's lock.
    if (id === FreePower || id === Partner)
      this.showLock(this.panel.m_comp_fire, VQFunctionOpenMgr.ins.isOpen(Partner));
    else if (id === ExploreLand) this.ui.m_exploreLand.visible = false;
    else this.showLock(this.builds.get(id), isopen);
    // The silent tower opens with the name book.
    if (id === YaoMingLu) this.showLock(this.panel.m_comp_room, isopen);
  }

  onTopPageChanged(uiname: string): void {
    if (uiname === UINameConst.VQMainCampsiteView.uiName) {
      // The story was closed before its end.
      if (this.stage === "story") this.satrtBuild();
      this.startGuide();
    } else if (this.curGuide) {
      if (uiname === UINameConst.VQDialogView.uiName && this.stage === "asked")
        this.stage = "story";
      // While a guide runs, windows outside the kept ones are closed, so that the camp can come
      // back to the top.
      FGUIManager.ins.closeAllPanel([...KEPT_VIEWS]);
    }
  }

  startGuide(): void {
    if (this.pending().length > 0) timer.once(SETTLE_MS, this, this.playNextBuild);
  }

  playBuild(data: string): void {
    if (this.curGuide) return;
    const name = data.replace(/^m_/, "");
    const guide = VQCampsiteGuideViewCtr.needGuildIds.find(({ buildName }) => buildName === name);
    const building = guide && this.builds.get(guide.type);
    // An unknown or unmapped name still reports completion, so whoever waits for it can go on.
    if (!building) return void E.ins.event(EventName.VQ_CAMP_SITE_GUIDE_COMPLETE);
    this.curGuide = guide;
    this.stage = "asked";
    this.showLock(building, false);
    DialogCtrl.ins.showNow(guide.config.dialog, true);
  }

  onDialogViewShowCompleted(groupId: number): void {
    if (groupId === this.curGuide?.config.dialog) this.satrtBuild();
  }

  satrtBuild(): void {
    // Both the dialog's end and the camp's return to the top lead here; masked lets only the first
    // through.
    if (!this.curGuide || this.stage === "masked") return;
    const building = this.builds.get(this.curGuide.type);
    if (!building) return this.buildGuideEnd();
    this.stage = "masked";
    FGUIManager.ins.createOrOpenPanel(UINameConst.MaskView);
    this.moveBuild(building);
  }

  moveBuild(buildName: string | UIObject, hasAni = true): void {
    const building =
      typeof buildName === "string" ? this.panel.getChild(`m_${buildName}`) : buildName;
    if (!building) return;
    const { scrollPane: pane, width } = this.ui.m_panel;
    const overlap = this.panel.width - width;
    // A camp that fits the screen still goes through scrollView when animated, since only
    // scrollEnd carries the guide on.
    if (overlap <= 0) return hasAni ? this.scrollView(0) : undefined;
    // The share of the scroll range that centres the building: width 750, camp 2000, building 200
    // wide at x 1000 gives (1000 - 375 + 100) / 1250 = 0.58.
    const target = (building.x - width / 2 + building.width / 2) / overlap;
    // From percX 0.2 with a scrollStep of 25 this makes 0.38 * 1250 / 25 = 19 steps to the right.
    if (hasAni) this.scrollView(((target - pane.percX) * overlap) / pane.scrollStep);
    else pane.percX = target;
  }

  /** Brings the building that another guide wants to point at into the middle. */
  reveal(control: UIObject): void {
    if (control.parent === this.panel && !this.curGuide && isOnTop())
      this.moveBuild(control, false);
  }

  scrollView(steps: number): void {
    this.scrollPrecent = steps;
    timer.frameLoop(2, this, this.update);
  }

  update(): void {
    const { scrollPane: pane } = this.ui.m_panel;
    // Zero ends the loop one round after the last step; 2.5 steps at speed 1 leave 1.5, 0.5 and 0,
    // and the fourth round calls scrollEnd.
    if (this.scrollPrecent === 0) {
      timer.clear(this, this.update);
      this.scrollEnd();
    } else if (this.scrollPrecent > 0) {
      pane.scrollRight(this.scrollSpeed, false);
      this.scrollPrecent = Math.max(0, this.scrollPrecent - this.scrollSpeed);
    } else {
      pane.scrollLeft(this.scrollSpeed, false);
      this.scrollPrecent = Math.min(0, this.scrollPrecent + this.scrollSpeed);
    }
  }

  scrollEnd(): void {
    if (!this.curGuide) return;
    const building = this.builds.get(this.curGuide.type);
    this.showLock(building, true);
    building?.m_open.play();
    timer.once(BUILDING_MS, this, this.buildFinish);
  }

  buildFinish(): void {
    if (!this.curGuide) return;
    const { type } = this.curGuide;
    // Recorded before the guide ends, or startGuide would find the function pending and play it
    // again; the Set avoids a double entry.
    DC.setCustomData(...BUILT, [...new Set([...built(), type])]);
    this.refreshOpenState(type, true);
    this.buildGuideEnd();
    this.startGuide();
  }

  buildGuideEnd(): void {
    // A repeated call does nothing, so completion is reported once for a guide.
    if (!this.curGuide) return;
    this.curGuide = undefined;
    this.stage = "asked";
    FGUIManager.ins.closePanel(UINameConst.MaskView.uiName);
    E.ins.event(EventName.VQ_CAMP_SITE_GUIDE_COMPLETE);
  }

  /** The guides of the functions that are open, and whose buildings still wait. */
  private pending(): BuildGuide[] {
    const seen = built();
    return VQCampsiteGuideViewCtr.needGuildIds.filter(
      ({ type }) => !seen.includes(type) && VQFunctionOpenMgr.ins.isOpen(type),
    );
  }

  /** Under another window, or one that still loads, it waits for the camp's return to the top. */
  private playNextBuild(): void {
    const [next] = this.pending();
    // No retry is set here: the end of the guide or the camp's return to the top calls startGuide
    // again.
    if (!next || this.curGuide || !isOnTop()) return;
    // Otherwise it asks again after SETTLE_MS, until things are calm and no window is loading.
    if (isCalm() && FGUIManager.ins.openingUIArr.length === 0) this.playBuild(next.buildName);
    else this.startGuide();
  }

  private showLock(building: CampBuilding | undefined, isOpen: boolean): void {
    if (building) building.m_ctr_lock.selectedIndex = Number(isOpen);
  }
}

const typeOf = ({ type }: BuildGuide): number => type;

const built = (): number[] => DC.getCustomData<number[]>(...BUILT) ?? [];

const isOnTop = (): boolean =>
  FGUIManager.ins.topPageName === UINameConst.VQMainCampsiteView.uiName;
