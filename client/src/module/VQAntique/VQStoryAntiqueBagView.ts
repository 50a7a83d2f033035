/*
 * Shows the player's artifacts one kind and one land at a time, with the skills of the suits
 * beside the antiques. The open kind sits in _type and the open land in the page of m_area, and
 * the drawing methods read those two. A change of either controller runs onTabChange or
 * onStateChange, which lead to refresh: it draws the tabs, the totals, and then shelves of suits
 * or single cards. Taps do not edit the collection here; they go to the managers or open another
 * panel, and the view draws again from the records in DC.selfVo.
 */
import { clock, timer } from "../../../../engine";
import {
  ArtifactAreaEm,
  ArtifactType,
  FunctionOpenType,
  SuitReward,
  VQModuleEm,
} from "../../../message/enums";
import type { Reason } from "../../../message/reason";
import {
  type ShelfPiece,
  SuitShelf,
  TaleCard,
  UI_VQStoryAntiqueBagView,
} from "../../../res/ui/VQAntique";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import {
  VQArtifactSkillTbl,
  VQArtifactSuitTbl,
  VQArtifactTbl,
  VQExploreChapterTbl,
  VQQualityTbl,
} from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ArtifactSkillState, VQArtifactSkillMgr } from "../VQArtifactSkill/VQArtifactSkillMgr";
import { VQArtifactSkillMgr2 } from "../VQArtifactSkill/VQArtifactSkillMgr2";
import { JumpView } from "../jump/JumpView";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { whyNotOpen } from "../VQFunctionOpen/whyNotOpen";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { openHeroSkillTip } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQTreasureRedData } from "../VQTreasure/VQTreasureRedData";
import { regionName, showNameOnPaper, told } from "./antiqueLook";
import { isWaiting, suitBonuses } from "./rules";
import { showArtifactEffects, showArtifactStar, VQAntiqueMgr } from "./VQAntiqueMgr";
import { isArtifactCanStarUp } from "./isArtifactCanStarUp";
import { openIdentification } from "./openIdentification";

export { isArtifactCanStarUp };

/** A second tap within this time is a tremble of the thumb. */
const ONE_KEY_REST_MS = 500;
/** The outline of what has not been found. */
const MISSING = "#1D3442";
/**
 * Offset from a piece to its shadow: a piece at (100, 50) has its shadow at (160, 246).
 */
const SHADOW = { x: 60, y: 196 };
const LIST_PADDING = 6;
/** Weights of `getSuitSortKey`. */
const [STATE, OWNED] = [10_000, 100];
/**
 * Tales have no entry, so setModule falls back to None for them.
 */
const MODULES: Partial<Record<ArtifactType, VQModuleEm>> = {
  [ArtifactType.Normal]: VQModuleEm.VQAntiqueNormal,
  [ArtifactType.Best]: VQModuleEm.VQAntiqueBest,
};

type Shelf = ReturnType<typeof SuitShelf.create>;
type Tale = ReturnType<typeof TaleCard.create>;

/**
 * Looked up anew at each call, so a replaced record is seen at once. The collection is keyed by
 * artifact id, which is why `id in owned()` tests for ownership.
 */
const owned = () => DC.selfVo.vq_artifact.artifactArr;

/**
 * Packs three criteria into one number: state first, then the count of owned pieces, then quality.
 * A suit of state 1 with 3 pieces and quality 4 gives 10000 + 300 + 4 = 10304. The order holds as
 * long as the count and the quality each stay below 100; a suit without a skill row counts as
 * quality 0.
 */
export function getSuitSortKey(suit: VQArtifactSuitTbl): number {
  const state = VQArtifactSkillMgr2.instance.getSuitSkillState(suit.id);
  const quality = VQArtifactSkillTbl.getCfg(suit.suitEffect0)?.quality ?? 0;
  return state * STATE + VQAntiqueMgr.inst.getSuitArtifactNum(suit.id) * OWNED + quality;
}

/** The shelves on which everything stands that has been found, a land at a time. */
export class VQStoryAntiqueBagView extends FUIBase<UI_VQStoryAntiqueBagView> {
  static override ui = UI_VQStoryAntiqueBagView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_ANTIQUE_UPDATE,
    EventName.VQ_ANTIQUE_LVUP_ALL,
    EventName.VQ_NEW_ANTIQUE,
    EventName.VQ_ANTIQUE_IN_FIGHT,
    EventName.STOCK_CHANGED,
  ];

  _type = ArtifactType.Story;
  /** Of the last one-key tap that counted. */
  lastTime = 0;
  _currencyBar!: VQCurrencyBar;

  /**
   * Page of the last reached land that was shown. onStateChange falls back to it when a locked
   * land is picked; 0 is the first land.
   */
  private areaBefore = 0;
  /** The land that he has chosen, while the open kind has nothing there; else 0. */
  private leftLand = 0;

  override onAwake(): void {
    const { ui } = this;
    // The view passes its own onAwake, onEnable and onDestroy on to the bar, so a change to one of
    // these must keep the matching call.
    this._currencyBar = new VQCurrencyBar(ui.m_top);
    this._currencyBar.onAwake();
    ui.m_btn_back.onClick(this, this.onClosePanel);
    offer(this, ui.m_btn_oneKey, this.whyNoRise, this.onClickOneKey);
    ui.m_btn_all.onClick(this, () => JumpView.openNamed("VQTreasureView"));
    ui.m_btn_skill.onClick(this, () => {
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArtifactSkillView, {
        showAni: enumWindowAniType.Scale,
      });
    });
    ui.m_kind.onChanged(this, this.onTabChange);
    ui.m_area.onChanged(this, this.onStateChange);
    // A tap moves just the controller, and onStateChange then checks the lock. Clearing leftLand
    // first makes the tapped land the player's own choice, so that seekLand does not bring back an
    // older one.
    ui.m_list_area.onClickItem(this, (_, index) => {
      this.leftLand = 0;
      ui.m_area.selectedIndex = index;
    });
    VQReddotManager.ins.bindReddot(ui.m_btn_skill.m_red, VQReddotConst.antiqueSkill);
  }

  /** At a kind, or where one piece stands. */
  override onEnable(place?: ArtifactType | number): void {
    const { ui } = this;
    // The one argument is either an artifact id or a kind. If the table has a row for it, the row
    // gives kind and land; otherwise the number itself is the kind, and nothing or 0 means tales.
    const piece = VQArtifactTbl.getCfg(place ?? 0);
    E.ins.on(EventName.VQ_ARTIFACT_SKILL_UP, this, this.onSkillUp);
    this._currencyBar.onEnable();
    // Set before the controller moves, so that onTabChange finds no change and stops after the
    // one-key button. Otherwise it would refresh and seek a land before the page below is chosen.
    this._type = (piece?.type ?? place) || ArtifactType.Story;
    ui.m_kind.selectedIndex = this._type - 1;
    this.onTabChange();
    const page = (piece?.region ?? LevelMgr.getCurExploreMainLandId()) - 1;
    // Moving the page draws through onStateChange. When the page is already right or out of range
    // there is no change to react to, so refresh is called directly.
    if (page >= 0 && page < ui.m_area.pageCount && page !== ui.m_area.selectedIndex)
      ui.m_area.selectedIndex = page;
    else this.refresh();
    this.seekLand();
    this.setModule(this._type);
    this.refreshOneKeyRed();
    VQAntiqueMgr.checkPopIdentify();
  }

  override onDestroy(): void {
    this._currencyBar.onDestroy();
  }

  /**
   * Lands count from 1 and pages from 0, so page 2 is land 3.
   */
  get region(): number {
    return this.ui.m_area.selectedIndex + 1;
  }

  setModule(kind: ArtifactType): void {
    if (this.ui.m_top.visible) this._currencyBar.currModule = MODULES[kind] ?? VQModuleEm.None;
  }

  /**
   * Kinds count from 1 and tabs from 0. The button for raising all is set even when the kind is
   * the same, because onEnable relies on this call for it.
   */
  onTabChange(): void {
    const { ui } = this;
    const kind: ArtifactType = ui.m_kind.selectedIndex + 1;
    const hasChanged = kind !== this._type;
    this._type = kind;
    ui.m_oneKey.visible = kind === ArtifactType.Normal;
    if (!hasChanged) return;
    this.setModule(kind);
    this.refresh();
    this.seekLand();
  }

  /**
   * Tales and treasures stand in few lands: where the open one has none, the last such that he has
   * reached. A kind that has some there brings him back.
   */
  private seekLand(): void {
    const reached = LevelMgr.getCurExploreMainLandId();
    const lands = VQArtifactTbl.getAllCfg()
      .filter(({ type, region }) => type === this._type && region <= reached)
      .map(({ region }) => region);
    // With pieces in lands 1 and 3 and land 4 open, own is 4, land becomes 3 and leftLand keeps 4.
    // On a switch to a kind that has pieces in land 4, own is again 4, the page returns there and
    // leftLand is cleared. A kind with no pieces in reach stays at own.
    const own = this.leftLand || this.region;
    const land = lands.length === 0 || lands.includes(own) ? own : Math.max(...lands);
    this.leftLand = land === own ? 0 : own;
    this.ui.m_area.selectedIndex = land - 1;
  }

  /** A land that is still ahead says when it opens, and lets go of the choice. */
  onStateChange(): void {
    const { m_area } = this.ui;
    const page = m_area.selectedIndex;
    if (LevelMgr.getCurExploreMainLandId() >= page + 1) {
      this.areaBefore = page;
      return this.refresh();
    }
    // Takes the first row at or past the wanted land, so it relies on the chapters being listed in
    // ascending order. With no such row the text promises nothing definite.
    const first = VQExploreChapterTbl.getAllCfg().find(({ mainLandId }) => mainLandId >= page + 1);
    FloatEffect.upItems(first ? `第${first.areaId}幕解锁` : "敬请期待~");
    const before = this.areaBefore;
    // The page goes back one frame later, outside the change that is being handled. That second
    // change lands on a reached page and so ends in a normal refresh.
    timer.frameOnce(1, this, () => (m_area.selectedIndex = before));
  }

  protected override redraw(): void {
    this.refresh();
  }

  /**
   * Counts and draws for the open kind and land. For antiques the pieces come from the suits of
   * the land, and the Set keeps a piece that two suits share from being counted twice. The label
   * shows the count, such as 3/8, when there is at least one piece to find; the worth beside it is
   * asked for without kind or land.
   */
  refresh(): void {
    const { ui } = this;
    this.refreshTab();
    this.refreshOneKeyRed();
    // A tale can stand on a shelf with the antiques of its suit.
    const ids =
      this._type === ArtifactType.Normal
        ? [...new Set(this.suits().flatMap(({ artifact }) => artifact))]
        : VQArtifactTbl.getIdsByType(this._type, this.region);
    const held = ids.filter((id) => id in owned()).length;
    const worth = StringUtils.convertNum(VQAntiqueMgr.getTotalPrice());
    ui.m_lab_price.text =
      ids.length > 0 ? `估价 ${worth}　${held}/${ids.length}件` : `估价 ${worth}`;
    ui.m_empty.visible = ids.length === 0;
    if (this._type === ArtifactType.Normal) this.showShelves();
    else {
      ui.m_list.itemProvider = () => TaleCard;
      // sortArr2 sorts in place, so it gets a copy and the array of ids stays as it was.
      ui.m_list.setData(this.sortArr2([...ids]), (id, cell) => this.showTale(id, cell as Tale));
    }
  }

  /**
   * Marks locked lands and sets the dots on lands and kinds. A locked land gets no reward call,
   * whatever its suits hold.
   */
  refreshTab(): void {
    const { m_list_area, m_area, m_tab_story, m_tab_normal, m_tab_best } = this.ui;
    const land = LevelMgr.getCurExploreMainLandId();
    const { hasUse } = VQTreasureRedData;
    m_list_area.setData(Array.from({ length: m_area.pageCount }), (_, tab, at) => {
      const isLocked = land < at + 1;
      tab.m_title.text = regionName(at + 1);
      tab.m_lock.selectedIndex = Number(isLocked);
      tab.m_red.callFor(!isLocked && this.owesReward(at + 1), hasUse(this._type, at + 1));
    });
    // Suits are of antiques.
    const owesSuit = VQArtifactSuitTbl.getAllCfg().some(VQTreasureRedData.owesReward);
    // The position plus 1 is passed as the kind, so the order story, normal, best has to match the
    // numbers of ArtifactType.
    [m_tab_story, m_tab_normal, m_tab_best].forEach((tab, at) =>
      tab.m_red.callFor(owesSuit && tab === m_tab_normal, hasUse(at + 1, ArtifactAreaEm.All)),
    );
    // Scrolls when the land has really changed; otherwise each refresh would pull the list away
    // from where the player had moved it.
    if (m_list_area.selectedIndex === m_area.selectedIndex) return;
    m_list_area.selectedIndex = m_area.selectedIndex;
    m_list_area.scrollToView(m_area.selectedIndex);
  }

  refreshOneKeyRed(): void {
    // While the feature is locked the dot is left untouched.
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.AntiqueOneKeyLvup)) return;
    const canLevel = VQTreasureRedData.isAreaArtifactCanUp(this._type, this.region);
    this.ui.m_btn_oneKey.m_red.improves = canLevel;
  }

  /** The player's own first, then by chapter from the latest. */
  sortArr2(ids: number[]): number[] {
    const chapter = (id: number) => VQArtifactTbl.getCfg(id)?.chapter ?? 0;
    // Sorts the given array itself and returns it. Owned 7 of chapter 1, with missing 9 and 8 of
    // chapter 3, comes out as 7, 8, 9: ownership beats chapter, and equal chapters go by the lower
    // id.
    return ids.sort(
      (a, b) => Number(b in owned()) - Number(a in owned()) || chapter(b) - chapter(a) || a - b,
    );
  }

  isSuitHaveCanStarUp(suitId: number): boolean {
    return VQArtifactSuitTbl.getCfg(suitId)?.artifact.some(isArtifactCanStarUp) ?? false;
  }

  onSuitRewardClick(suitId: number): void {
    // The 0 stands where a claim for a single piece passes its id. Other kinds of suit are ignored
    // here, since their pay is taken in onSuitArtifactClicked.
    if (VQArtifactSuitTbl.getCfg(suitId)?.type === SuitReward.WholeSuit)
      VQAntiqueMgr.inst.takeSuitReward(suitId, 0);
  }

  /** In a suit that pays for each piece, the first tap takes the pay. */
  onSuitArtifactClicked(suitId: number, id: number): void {
    // A piece not yet owned opens its tip instead. Tale cards come through here as well with suit
    // 0, and so share the tip and the way into onAntiqueClick.
    const piece = owned()[id];
    if (!piece) {
      const tips = FGUITipsManager.ins.getData(EventName.VQ_TIPS_ARTIFACT_MAX_LEVEL);
      tips.id = id;
      return tips.show();
    }
    const paysEach = VQArtifactSuitTbl.getCfg(suitId)?.type === SuitReward.EachPiece;
    if (paysEach && !piece.hasTakenSuitReward) VQAntiqueMgr.inst.takeSuitReward(suitId, id);
    else this.onAntiqueClick(id);
  }

  /** What waits for its identification comes first. */
  onAntiqueClick(id: number): void {
    const piece = owned()[id];
    const row = VQArtifactTbl.getCfg(id);
    if (!piece || !row) return;
    // Marked before the branches, so a piece counts as seen even when the tap leads to its
    // identification.
    VQAntiqueMgr.inst.markSeen(id);
    if (isWaiting(piece)) return openIdentification(id);
    const showAni = enumWindowAniType.Scale;
    // The two panels take different arguments: the one for top treasures gets the id and looks up
    // the record itself, the other gets the record.
    if (row.type === ArtifactType.Best)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQZhiBaoStarUpView, { args: id, showAni });
    else
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAntiqueStarUpView, { args: piece, showAni });
  }

  onArtifactSkillActived(suitId: number): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQZhenBaoSkillUpSuccessView, {
      args: suitId,
      showAni: enumWindowAniType.Scale,
    });
    this.showSkills();
  }

  /**
   * Copies position, scale and rotation from each piece to its shadow. The scale is read from
   * scaleX alone, so a piece has to be scaled evenly in both directions.
   */
  onShadowFollow(cell: Shelf): void {
    for (const [image, shadow] of pairsOf(cell)) {
      shadow.setXY(image.x + SHADOW.x, image.y + SHADOW.y);
      shadow.set({ scale: image.scaleX, rotation: image.rotation });
    }
  }

  onClickOneKey(): void {
    const { now } = clock;
    // A dropped tap does not move lastTime, so steady tapping cannot lock the button. Of taps at
    // 1000, 1300 and 1600 ms, the first and the third count.
    if (now - this.lastTime < ONE_KEY_REST_MS) return;
    this.lastTime = now;
    VQAntiqueMgr.inst.levelUpAll(this.region);
  }

  /**
   * Gives the reason that blocks raising all, or undefined when nothing does. A locked feature is
   * named before a lack of anything to raise.
   */
  private whyNoRise(): Reason {
    const canRise = VQTreasureRedData.isAreaArtifactCanUp(this._type, this.region);
    return (
      whyNotOpen(FunctionOpenType.AntiqueOneKeyLvup) ??
      (canRise ? undefined : "这里眼下没有能升级的宝物")
    );
  }

  /**
   * Level 1 means that the skill has just been lit, and this opens the success panel if its suit
   * belongs to the open land. Later levels and suits of other lands just redraw the row of skills.
   */
  private onSkillUp(skillId: number, level: number): void {
    const suit = this.suits().find(({ suitEffect0 }) => suitEffect0 === skillId);
    if (suit && level === 1) this.onArtifactSkillActived(suit.id);
    else this.showSkills();
  }

  /** Whether a suit of that land has a reward to claim. */
  private owesReward(region: number): boolean {
    const hasSuits = this._type === ArtifactType.Normal;
    return hasSuits && this.suits(region).some(VQTreasureRedData.owesReward);
  }

  /**
   * One piece from the land is enough, so a suit with pieces from lands 1 and 2 appears in both.
   * The filter builds a new array, which lets showSkills sort the result without disturbing the
   * table.
   */
  private suits(region = this.region): VQArtifactSuitTbl[] {
    return VQArtifactSuitTbl.getAllCfg().filter(({ artifact }) =>
      artifact.some((id) => VQArtifactTbl.getCfg(id)?.region === region),
    );
  }

  private showShelves(): void {
    const { m_list } = this.ui;
    // The same list also shows tale cards, so the provider has to be set before the data; the cast
    // to Shelf depends on it.
    m_list.itemProvider = () => SuitShelf;
    m_list.setData(this.suits(), (suit, cell) => this.showShelf(suit, cell as Shelf));
    this.showSkills();
  }

  private showSkills(): void {
    // Highest key first: the further a suit's skill has come, the earlier it stands.
    const suits = this.suits().sort((a, b) => getSuitSortKey(b) - getSuitSortKey(a));
    this.ui.m_list_skill.setData(suits, (suit, cell) => {
      const state = VQArtifactSkillMgr2.instance.getSuitSkillState(suit.id);
      const isDue = state === ArtifactSkillState.CanActivate;
      cell.m_state.selectedPage =
        state >= ArtifactSkillState.Activated ? "lit" : isDue ? "ready" : "dark";
      cell.m_icon.url = PetMgr.parseSkillIcon(suit.suitEffect0);
      cell.m_title.text = VQArtifactSkillTbl.getCfg(suit.suitEffect0)?.desc ?? "";
      cell.m_red.visible = isDue;
      cell.setClick(() => {
        // A skill that is due is raised by the tap. The news comes back through onSkillUp, which
        // redraws the row; in other states the tap opens the description.
        if (isDue) return VQArtifactSkillMgr.instance.raise(suit.suitEffect0);
        openHeroSkillTip(suit.suitEffect0);
      });
    });
  }

  private showShelf(suit: VQArtifactSuitTbl, cell: Shelf): void {
    const [held, total] = VQAntiqueMgr.inst.getAntiqueCollectPec(suit.id);
    const bonuses = suitBonuses(suit, DC.selfVo.vq_artifact);
    // The first bonus not yet active is the next goal; when there is none the suit is complete.
    const next = bonuses.find(({ isActive }) => !isActive);
    cell.m_name.text = suit.name;
    cell.m_count.text = `${held}/${total}${VQAntiqueMgr.checkSuitIsNew(suit.id) ? " 有新到的" : ""}`;
    const active = bonuses.filter(({ isActive }) => isActive).length;
    // With 2 of 3 bonuses active and a piece that can gain a star the line reads "套装 2/3 · 可升星".
    // Without either it stays empty.
    const words = active > 0 ? [`套装 ${active}/${bonuses.length}`] : [];
    if (this.isSuitHaveCanStarUp(suit.id)) words.push("可升星");
    cell.m_bonus.text = words.join(" · ");
    cell.m_lab_effect.text = next ? `下一步 ${told(next)}` : "整套圆满";
    const isPaid = DC.selfVo.vq_artifact.suitDic[suit.id]?.hasTakenReward;
    cell.m_btn_reward.visible = suit.type === SuitReward.WholeSuit && held === total && !isPaid;
    // The dot can stay on, because the button itself is shown just while a complete suit has an
    // unclaimed reward.
    cell.m_btn_reward.m_red.visible = true;
    cell.m_btn_reward.setClick(() => this.onSuitRewardClick(suit.id));
    pairsOf(cell).forEach(([image, shadow], at) => {
      // A shelf has five places. In a suit of three, places 4 and 5 get undefined and hide both
      // piece and shadow.
      const id = suit.artifact.at(at);
      image.visible = shadow.visible = id !== undefined;
      if (id === undefined) return;
      this.showPiece(id, image, suit);
      image.setClick(() => this.onSuitArtifactClicked(suit.id, id));
    });
    this.onShadowFollow(cell);
  }

  private showTale(id: number, cell: Tale): void {
    const row = VQArtifactTbl.getCfg(id);
    const piece = owned()[id];
    const { m_artifact } = cell;
    // One card fills the visible list, less the padding above and below: a list 800 high gives a
    // card of 788.
    cell.height = this.ui.m_list.height - 2 * LIST_PADDING;
    const canCompose = !piece && VQAntiqueMgr.checkAntiqueCanUp(id);
    m_artifact.m_icon.set({
      url: VQAntiqueMgr.inst.getIcon(id),
      color: piece ? "#ffffff" : MISSING,
    });
    m_artifact.m_table.url = VQAntiqueMgr.inst.getAntiqueTableUrl(id);
    m_artifact.m_light.url = VQAntiqueMgr.inst.getAntiqueLightUrl(id);
    m_artifact.m_awake.visible = piece?.isAwakening ?? false;
    // An awakened treasure shows its awakening mark in place of stars. A top treasure not yet
    // owned still shows the row.
    m_artifact.m_stars.visible = row?.type === ArtifactType.Best && !piece?.isAwakening;
    showArtifactStar(m_artifact.m_stars, piece);
    showNameOnPaper(cell.m_title, id);
    cell.m_desc.text = piece ? (row?.desc ?? "") : "还没有人讲过它的故事。";
    const isFighting = DC.selfVo.artifactFightArr.some((one) => one.id === id);
    // For a missing piece the state line tells how many fragments are held out of those needed,
    // for example 12/30.
    const shards = `残片 ${DC.getItemCostNum(row?.fragId ?? 0)}/${row?.synthesizeNum ?? 0}`;
    cell.m_lab_state.text = piece ? (isFighting ? "正在出战" : "点一下，细细看") : shards;
    const mark = canCompose ? "可合成" : piece && isWaiting(piece) ? "刚到家" : "";
    cell.m_tag.set({ text: mark, visible: mark !== "" });
    cell.m_red.improves = VQAntiqueMgr.checkAntiqueCanUp(id);
    cell.setClick(() => this.onSuitArtifactClicked(0, id));
  }

  private showPiece(id: number, cell: ShelfPiece, suit?: VQArtifactSuitTbl): void {
    const row = VQArtifactTbl.getCfg(id);
    const piece = owned()[id];
    const canCompose = !piece && VQAntiqueMgr.checkAntiqueCanUp(id);
    cell.m_state.selectedPage = piece ? "owned" : "missing";
    cell.m_icon.url = VQAntiqueMgr.inst.getIcon(id);
    // The name stays hidden until the piece is owned or its fragments suffice to compose it.
    cell.m_name.text = piece || canCompose ? (row?.name ?? "") : "？？？";
    cell.m_name.m_title.color = VQQualityTbl.getColor(piece ? (row?.quality ?? 100) : 100);
    const isNormal = row?.type === ArtifactType.Normal;
    // A piece whose score is 0 shows no level, and neither do kinds other than antiques.
    cell.m_level.text = piece?.score && isNormal ? `${piece.lv}级 ${piece.star}星` : "";
    cell.m_awake.visible = piece?.isAwakening ?? false;
    const owesPay = suit?.type === SuitReward.EachPiece && piece && !piece.hasTakenSuitReward;
    // One tag at a time, by rank: composing, then pay, then identification, then newness. Pay
    // stands before identification because the tap handler also claims first.
    const mark = canCompose
      ? "可合成"
      : owesPay
        ? "领礼" // which the first tap does
        : piece && isWaiting(piece)
          ? "待鉴定"
          : piece?.isNew
            ? "新"
            : "";
    cell.m_tag.set({ text: mark, visible: mark !== "" });
    // The dot gives way to the tag, so a piece that is both new and ready to be raised shows just
    // the tag.
    cell.m_red.improves = mark === "" && VQAntiqueMgr.checkAntiqueCanUp(id);
    showArtifactEffects(cell, piece ? VQQualityTbl.getRealQuality(row?.quality ?? 1) : 0);
  }
}

/**
 * Piece and shadow by place, in the same order as the ids in suit.artifact.
 */
const pairsOf = (cell: Shelf) =>
  [
    [cell.m_img1, cell.m_shadow1],
    [cell.m_img2, cell.m_shadow2],
    [cell.m_img3, cell.m_shadow3],
    [cell.m_img4, cell.m_shadow4],
    [cell.m_img5, cell.m_shadow5],
  ] as const;
