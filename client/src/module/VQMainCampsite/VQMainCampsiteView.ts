/*
 * Runs the camp page, where a tap on a building leads to its feature and bubbles and red dots call
 * for the player. onAwake creates the helpers and wires the buildings, onEnable starts them on
 * opening, and onDisable stops them again. The scroll position outlives the view in the shared
 * Place, which onDisable writes and onAwake reads. The hero loads asynchronously, so `player`
 * stays undefined until _creatRole has finished, and each change of looks loads him anew.
 */
import { Skeleton, timer } from "../../../../engine";
import { zvCfg } from "../../../cfg/zvCfg";
import { eTeamtype, FunctionOpenType, MainBottomBtnEm } from "../../../message/enums";
import { VQBubble } from "../../../res/ui/VQBubble";
import { UI_MainFastCostView } from "../../../res/ui/VQMain/idleButtons";
import { type BuildingName, campURL, UI_VQMainCampsiteView } from "../../../res/ui/VQMainCampsite";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { ViewMusic } from "../../manager/ViewMusic";
import { single } from "../../single";
import { EntranceFrom } from "../../VQDefines";
import { showLocalPlayer } from "../../utils/VQViewUtils";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { VQSquareDataMgr } from "../fakeWorld/mgr/VQSquareDataMgr";
import { VQFashionMgr } from "../VQFashion/VQFashionMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { MainFastCostView } from "../VQMain/boom/MainFastCostView";
import type { VQMainFunctionEntrance } from "../VQMain/view/VQMainFunctionEntrance";
import { VQMainFunctionView } from "../VQMain/view/VQMainFunctionView";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { QuestionProxy } from "../VQQuestion/QuestionProxy";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { CampBubbles } from "./CampBubbles";
import { campGates } from "./campGates";
import { CampParallax } from "./CampParallax";
import { CampWorks } from "./CampWorks";
import { generateRandomCoordinatesHelper, isLineIntersectingCircle, type Spot } from "./placement";
import { VQCampsiteGuideViewCtr } from "./VQCampsiteGuideViewCtr";
import { VQMainCampsiteDog } from "./VQMainCampsiteDog";

const AUCTION_BUBBLE_MS = 5000;
const MUSIC = 203;
/** The row of `VQGamePanel` of the material collection. */
const MATERIALS = 1278;
/** Views that belong to the exploration's page. */
const OF_EXPLORATION = [
  ...["VQJoinChapterView", "VQBigWorldMapMainView", "VQSaveTheSoulView"],
  ...["VQFastBoomView", "VQFastBoomNewView", "VQFastBoomNewView2"],
];

/** The hero stands in this ring around his stand, which is seen from above at a slant. */
const RING = { inner: 90, outer: 130, flatness: 0.15, tries: 8 };
/** What he would hide or step into, from his stand: the fire, and the way south. */
const OBSTACLES: [centre: Spot, radius: number][] = [
  [[0, -110], 90],
  [[0, 110], 90],
];

/** How far he has scrolled the camp: a fight or another page closes it, and he comes back there. */
class Place {
  x = 0.5;
}

/** The camp site: a wide place whose buildings are the gates to the features. */
export class VQMainCampsiteView extends CampWorks {
  static override ui = UI_VQMainCampsiteView;

  override drawCallOptimize = true;
  override blockOther = true;

  /**
   * This and the next three fields are assigned in onAwake and must not be read before it.
   */
  ctr!: VQCampsiteGuideViewCtr;
  currencyBar!: VQCurrencyBar;
  bubble!: CampBubbles;
  parallax!: CampParallax;
  readonly mainFunction = new VQMainFunctionView(EntranceFrom.MainCampsite);
  private readonly music = new ViewMusic(this, MUSIC);
  player: Skeleton | undefined = undefined;
  dog: VQMainCampsiteDog | undefined = undefined;
  acBubble: VQBubble | undefined = undefined;
  _isFighting = false;

  /**
   * The binding has to stand before the view's UI is created, so that `m_fastCost` is built as a
   * MainFastCostView, which onAwake then starts.
   */
  constructor() {
    super();
    UI_MainFastCostView.bind(MainFastCostView);
  }

  get _entrance(): VQMainFunctionEntrance | undefined {
    return this.mainFunction._entrance;
  }

  /**
   * Only the opening of a listed view matters; a closing one is ignored.
   */
  onOpenClosePanel(isOpen: boolean, uiname: string): void {
    if (isOpen && OF_EXPLORATION.includes(uiname))
      E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.TanBao);
  }

  refreshFireRed(): void {
    const badge = this.panel.m_comp_fire.m_comp_red;
    VQReddotManager.ins.bindReddot(badge, VQReddotConst.dogFriendshipPresent);
  }

  showAuctionCompanyBubble(): void {
    // One bubble at a time, and none while the function is still locked.
    if (this.acBubble || !VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.AuctionCompany)) return;
    const title = "[color=#B65804]新货上架[/color]，结有缘人";
    const bubble = (this.acBubble = VQBubble.with({
      title,
      x: -120,
      y: 190,
      // Over its own roof, clear of the letter box.
      offsetX: 64,
      offsetY: -120,
    }).create());
    bubble.m_c1.selectedIndex = 1;
    // As a child of the building it scrolls along with the camp.
    this.panel.m_btn_auctionCompany.addChild(bubble);
    timer.once(AUCTION_BUBBLE_MS, this, this.hideAuctionCompanyBubble);
  }

  /**
   * Both the timer and onDisable call this, so it does nothing when no bubble is up. Clearing the
   * field lets the next opening show a new one.
   */
  hideAuctionCompanyBubble(): void {
    this.acBubble?.dispose();
    this.acBubble = undefined;
  }

  async _creatRole(): Promise<void> {
    if (this.player) return;
    const stand = this.panel.m_comp_box;
    const figures = await showLocalPlayer(stand, 1);
    // The page may have been closed or destroyed during the load; the figures would then have no
    // owner, so they are disposed of at once.
    if (this.destroyed || !this.isOpening) return figures.forEach((figure) => figure.dispose());
    const hero = figures.at(0);
    // With nothing loaded `player` stays undefined, and a later call may try again.
    if (!hero) return;
    this.player = hero;
    // A scale of 0 in the configuration counts as 1.
    const scale = zvCfg.CAMPSITE_ROLE_SCALE || 1;
    // The foot of the stand is the point from which _creatPos measures.
    hero.setXY(0, stand.height);
    // This must come before the loop, which copies the hero's place to the other figures and takes
    // their facing from his x: at x = 40 they are mirrored to look left.
    this._creatPos(hero);
    for (const figure of figures) {
      figure.setXY(hero.x, hero.y);
      figure.scaleY = scale;
      // He looks at the fire.
      figure.scaleX = hero.x > 0 ? -scale : scale;
    }
  }

  /** What the player wears, and the tent that he lives in. */
  refreshLooks(): void {
    // Without a tent the building keeps the picture it has.
    const tent = VQFashionMgr.ins.getNowWearTent(DC.selfVo);
    if (tent) this.panel.m_comp_bag.m_btn.url = campURL(tent.name);
    // Forgetting the hero gets _creatRole past its first check; otherwise the new clothes would
    // not be loaded.
    this.player = undefined;
    void this._creatRole();
  }

  /** The tiny map of a square never shows here. */
  initMap(): void {
    this.ui.m_group_map.visible = false;
  }

  kankanFightState(): void {
    this._isFighting = VQServerCombatMgr2.ins.isFighting(eTeamtype.squareBoss);
  }

  refreshSquareBossAppearState(): void {
    // `undefined` means that there is no boss to fight, and the notice is hidden.
    this.ui.m_squareBossAppear.visible = VQSquareDataMgr.ins.getCanFightBoss() !== undefined;
  }

  override onAwake(): void {
    const { ui, panel } = this;
    this.ctr = new VQCampsiteGuideViewCtr(ui);
    this.currencyBar = new VQCurrencyBar(ui.m_top);
    this.bubble = new CampBubbles(ui);
    this.parallax = new CampParallax(ui);
    // This goes before the uses of `_entrance` below: while that is undefined, their optional
    // calls would add nothing and raise no error.
    this.mainFunction.wrap(ui.m_mainFunc);
    const openType = FunctionOpenType.Activity;
    this._entrance?._addProxy(ui.m_btn_material, { openType, leadsTo: MATERIALS });
    ui.m_fastCost.start();
    this._entrance?._addProxy(ui.m_fastCost, {
      openType: FunctionOpenType.FastCost,
      reddotName: VQReddotConst.mainFastCost,
    });
    this._entrance?._addToProxyMap(QuestionProxy, { key: "question", btn: ui.m_btn_question });
    ui.m_squareBossAppear.onClick(this, () =>
      E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.TanBao),
    );
    this.wireBuildings();
    this.createWorks();
    this.initMap();
    panel.m_flames.addChild(new Skeleton("dynamic/camp/fire")).play("idle1_a", true);
    // Place starts at 0.5, the middle of the camp, and later holds the position of the last
    // closing.
    ui.m_panel.scrollPane.percX = single(Place).x;
  }

  /** None before it is awake. */
  override stepsAhead(): (() => void)[] {
    return this._entrance?.stepsAhead() ?? [];
  }

  override onEnable(): void {
    this.music.start();
    this.ctr.onAwake();
    this.currencyBar.onEnable();
    this.mainFunction.enable();
    this.bubble.onEnable();
    this.parallax.onEnable();
    this.refreshFireRed();
    this.startWorks();
    // A building story that is under way keeps the scroll for itself. Otherwise the camp moves to
    // a building whose call has not been seen, so both ctr and bubble must have been started
    // above.
    const call = this.ctr.isBuilding ? undefined : this.bubble.findUnseenCall();
    if (call) this.ctr.moveBuild(call, false);
    this.refreshSquareBossAppearState();
    this.showAuctionCompanyBubble();
    // A new dog for each opening, because clear drops the old one's proxies for good.
    this.dog = new VQMainCampsiteDog(this.panel.m_dog);
    this.refreshLooks();
    E.ins.on(EventName.VQ_EXPLORE_SQUARE_BOSS_APPEAR, this, this.refreshSquareBossAppearState);
    E.ins.on(EventName.VQ_FASHION_NEW_WEAR_CHANGE, this, this.refreshLooks);
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onOpenClosePanel);
    // Sent last, when the helpers and the dog are running; the hero may still be loading.
    E.ins.event(EventName.VQ_MAIN_CAMPSITE_VIEW_OPENED);
  }

  override onDisable(): void {
    // This is saved on every closing, since the view itself may be destroyed before the next
    // visit.
    single(Place).x = this.ui.m_panel.scrollPane.percX;
    this.music.stop();
    this.ctr.onDisable();
    this.currencyBar.onDisable();
    this.mainFunction.disable();
    this.bubble.onDisable();
    this.parallax.onDisable();
    // Without this the dog's frame loop would go on behind a closed page.
    this.dog?.clear();
    this.hideAuctionCompanyBubble();
  }

  override onDestroy(): void {
    super.onDestroy();
    this.currencyBar.onDestroy();
    this.mainFunction._onDestroy();
  }

  protected override refreshWorks(): void {
    super.refreshWorks();
    this.kankanFightState();
  }

  private wireBuildings(): void {
    // The Record type makes the compiler demand an entry for each building name. The methods are
    // stored unbound, and get their `this` from the onClick call below.
    const taps: Record<BuildingName, () => void> = {
      m_comp_cave: this.onClickCave,
      m_btn_auctionCompany: this.onAuctionCompany,
      m_gem: this.onClickGem,
      m_btn_yaominglu: this.onClickYaoMingLu,
      m_comp_email: this.onClickEmail,
      m_petLottery: this._onClickPetLottery,
      m_horcrux: this.onClickHQ,
      m_btn_shop: this.onClickDifengShop,
      m_comp_bag: this.onClickBag,
      m_comp_store: this.onClickStore,
      m_comp_sercet: this.onClickSecret,
      m_comp_sjboss: this.onClickSjboss,
      m_comp_daily: this.onClickDaily,
      m_comp_rich: this.onClickRich,
      m_comp_room: this.onClickRoom,
      m_comp_exp: this.onClickExp,
      m_animal: this.onClickAnimal,
      m_comp_difeng: this.onClickDifeng,
      m_comp_fire: this.onClickFire,
      m_comp_dog: this.onClickDog,
      m_petTower: this.onClickPetTower,
    };
    for (const { name, red } of campGates) {
      const building = this.panel[name];
      // Two handlers on one building: the press animation plays whatever the tap then leads to,
      // even if the feature is locked.
      building.onClick(this, () => building.m_press.play()).onClick(this, taps[name]);
      // A gate without a red dot key gets no binding.
      if (red) VQReddotManager.ins.bindReddot(building.m_comp_red, red);
    }
  }

  /** Somewhere beside the fire; he keeps his stand when no free way is found. */
  private _creatPos(hero: Skeleton): void {
    // At most eight draws, so that unlucky ones cannot hold up the opening.
    for (let tries = 0; tries < RING.tries; tries++) {
      const spot = generateRandomCoordinatesHelper(RING.inner, RING.outer);
      // The way is tested on the round ring, before it is flattened. A spot at (100, 0) is free,
      // as the way stays 110 from both centres; one at (0, -100) enters the fire's circle of 90
      // and is drawn again.
      if (OBSTACLES.some((obstacle) => isLineIntersectingCircle([0, 0], spot, ...obstacle)))
        continue;
      // Only the height is flattened: a spot at (100, 40) moves him 100 sideways and 6 down.
      hero.setXY(hero.x + spot[0], hero.y + spot[1] * RING.flatness);
      return;
    }
  }
}
