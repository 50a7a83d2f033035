/*
 * Shows one owned top treasure and lets the player raise its stars, awaken it or send it to the
 * fight. The view keeps just the id and reads the record through a getter, so each draw uses the
 * current one. A tap on the button sends a request and draws nothing itself; the answer arrives as
 * an event, and onStarChange compares the old record with the new to choose the animations. Small
 * stars appear as flames, and a full set of them becomes a big star.
 */
import { Point } from "../../../../engine";
import type { OneArtifactData } from "../../../message/game/OneArtifactData";
import { type Flame, UI_VQZhiBaoStarUpView } from "../../../res/ui/VQAntique";
import { signURL } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQArtifactTbl } from "../../tbl";
import { onLinkSkill, showSK } from "../../utils/VQViewUtils";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { PetMgr } from "../VQPet/PetMgr";
import { VQModuleEm } from "../../../message/enums";
import { regionName, showName } from "./antiqueLook";
import { openFragmentExchange } from "./fragments";
import { awakeningCost } from "./rules";
import { showArtifactStar, VQAntiqueMgr } from "./VQAntiqueMgr";
import {
  bigStarsAt,
  diffZhiBao,
  flamesToBigStar,
  getZhiBaoSmallStarCount,
  showZhiBaoProps,
  showZhiBaoStarEffectItems,
  ZhiBaoAnimFlags,
  ZhiBaoDiffType,
} from "./zhiBao";

const STAR_WIDTH = 64;
const EFFECT_DELAY_MS = 200;
const BACKGROUND = "dynamic/ui/uibg/zhibaobg2.png";
const SPINE_SCALE = 2;
/**
 * The flames are children named fire0 to fire9, so this number has to match the component.
 */
const FLAMES = 10;
/** Of `m_c1`: its attributes, and what the next star costs. */
const STAR = 1;

export { diffZhiBao, ZhiBaoAnimFlags, ZhiBaoDiffType };

/**
 * Asks for one star step; what follows is shown by onStarChange once the event comes.
 */
export function starUpZhiBao(id: number): void {
  VQAntiqueMgr.inst.raise(id, false);
}

/** One top treasure: its story, its stars, and its place in the fight. */
export class VQZhiBaoStarUpView extends FUIBase<UI_VQZhiBaoStarUpView> {
  static override ui = UI_VQZhiBaoStarUpView;
  override blockOther = true;

  currencyBar!: VQCurrencyBar;
  private id = 0;

  /** Each answer, and each login, brings a new record. */
  private get piece(): OneArtifactData | undefined {
    return DC.selfVo.vq_artifact.artifactArr[this.id];
  }

  override onAwake(): void {
    // The bar has no life of its own here: the view calls its onAwake and, at the end, its
    // onDestroy.
    this.currencyBar = new VQCurrencyBar(this.ui.m_top);
    this.currencyBar.onAwake();
    this.currencyBar.currModule = VQModuleEm.VQAntiqueBest;
    this.ui.m_cost.onChanged(this, this.refreshDot);
    E.ins
      .on(EventName.VQ_ANTIQUE_STAR_CHANGE, this, this.onStarChange)
      .on(EventName.VQ_ANTIQUE_IN_FIGHT, this, this.refreshInFight)
      .on(EventName.VQ_ANTIQUE_UPDATE, this, this.refreshCost);
  }

  override onEnable(id: number): void {
    this.init(id);
  }

  override onDestroy(): void {
    this.currencyBar.onDestroy();
  }

  init(id: number): void {
    const { ui } = this;
    const row = VQArtifactTbl.getCfg(id);
    // The getter looks up by this.id, so the id must be stored before piece is read. An unknown or
    // unowned id closes the view.
    this.id = id;
    const { piece } = this;
    if (!row || !piece) return this.close();
    offer(this, ui.m_btn_up, this.whyComplete, this.onUp);
    ui.m_btn_back.setClick(() => this.onClosePanel());
    ui.m_btn_fight.setClick(() => this.onFight());
    ui.m_btn_change.setClick(() => openFragmentExchange(id));
    ui.m_lab_skill.text = PetMgr.parseSkillDesc(row.skill?.[0] ?? 0, 0, false);
    ui.m_lab_skill.onLink(this, onLinkSkill);
    ui.m_bg.url = BACKGROUND;
    ui.m_lab_desc.text = row.desc;
    ui.m_c1.selectedIndex = STAR;
    showName(ui.m_name, id);
    ui.m_origin.text = `${regionName(row.region)} · 珍宝`;
    const spine = VQAntiqueMgr.inst.getSpine(id);
    // When there is a spine the still picture is left blank, so that the two do not lie on top of
    // each other.
    ui.m_artifact.m_icon.url = spine ? "" : VQAntiqueMgr.inst.getIcon(id);
    ui.m_artifact.m_table.url = VQAntiqueMgr.inst.getAntiqueTableUrl(id);
    if (spine) void showSK(spine, ui.m_spine, { scale: SPINE_SCALE });
    this.redraw();
  }

  /**
   * Draws the current state without animations, and closes the view if the piece is gone.
   */
  protected override redraw(): void {
    const { piece } = this;
    if (!piece) return this.close();
    this.refreshZhiBao(piece, ZhiBaoAnimFlags.None);
    this.refreshArtifact(piece, ZhiBaoAnimFlags.None);
  }

  /** The middle of a star on the screen; unchanged when there is no such star. */
  getStarPos(point: Point, index: number): Point {
    const star = this.ui.m_artifact.m_stars.cellAt(index);
    return star ? star.localToGlobal(star.width / 2, star.height / 2, point) : point;
  }

  getFirePos(point: Point, index: number): Point {
    const fire = this.ui.m_fires.getChild(`fire${index}`);
    return fire ? fire.localToGlobal(fire.width / 2, fire.height / 2, point) : point;
  }

  refreshInFight(): void {
    // Just the first place in the fight list counts.
    const isFirst = DC.selfVo.artifactFightArr.at(0)?.id === this.id;
    this.ui.m_inFight.selectedIndex = Number(isFirst);
  }

  /**
   * The flags choose what is animated: BigStar the star effects, Props the attributes. With None
   * the same state is drawn at rest.
   */
  refreshZhiBao(piece: OneArtifactData, flags: ZhiBaoAnimFlags): void {
    const { ui } = this;
    const row = VQArtifactTbl.getCfg(piece.id);
    if (!row) return;
    this.refreshInFight();
    this.showFlames(piece);
    const isBig = (flags & ZhiBaoAnimFlags.BigStar) !== 0;
    const lit = bigStarsAt(piece.id, piece.star);
    showZhiBaoStarEffectItems(ui.m_list_star, row, lit, isBig, EFFECT_DELAY_MS);
    const rises = (flags & ZhiBaoAnimFlags.Props) !== 0;
    showZhiBaoProps(ui.m_list_prop, piece.id, piece.star, rises, piece.isAwakening);
    this.refreshCost();
  }

  refreshArtifact(piece: OneArtifactData, flags: ZhiBaoAnimFlags): void {
    const { m_stars, m_awake, m_starUp, m_light } = this.ui.m_artifact;
    showArtifactStar(m_stars, piece, (flags & ZhiBaoAnimFlags.BigStar) !== 0);
    m_starUp.setHook("nextAni", null);
    m_starUp.stop();
    // The row is as wide as the stars it can hold: a limit of 5 gives 320.
    m_stars.width = (VQArtifactTbl.getCfg(piece.id)?.limit_star ?? 0) * STAR_WIDTH;
    m_stars.visible = !piece.isAwakening;
    m_awake.visible = piece.isAwakening;
    m_light.url = VQAntiqueMgr.inst.getAntiqueLightUrl(piece.id);
  }

  /**
   * Flames up to the needed count are visible, and the first of these are lit. With 6 needed and 2
   * lit, fire0 and fire1 burn, fire2 to fire5 are dark, and fire6 to fire9 are hidden.
   */
  private showFlames(piece: OneArtifactData): void {
    const { m_fires } = this.ui;
    const lit = getZhiBaoSmallStarCount(piece);
    const needed = flamesToBigStar(piece);
    m_fires.m_count.selectedIndex = lit;
    for (let at = 0; at < FLAMES; at++) {
      const flame = m_fires.getChild(`fire${at}`) as Flame;
      flame.visible = at < needed;
      flame.m_lit.selectedIndex = Number(at < lit);
    }
  }

  private refreshCost(): void {
    const { ui, piece } = this;
    if (!piece) return;
    const star = VQAntiqueMgr.getAntiqueUpCost(piece.id);
    const isComplete = this.whyComplete() !== undefined;
    // Stars come first: the price of awakening appears once no star cost is left. When that is
    // empty too, the button says that the treasure is complete.
    ui.m_cost.show(star.length > 0 ? star : awakeningCost(piece));
    ui.m_btn_up.title = star.length > 0 ? "升星" : isComplete ? "已圆满" : "开光";
    ui.m_btn_change.visible = !isComplete;
    this.refreshDot();
  }

  /**
   * Gives undefined while a star or the awakening is still to be had, otherwise the reason why the
   * button has nothing to do.
   */
  private whyComplete(): string | undefined {
    const { id, piece } = this;
    const hasNext =
      VQAntiqueMgr.getAntiqueUpCost(id).length > 0 || (piece && awakeningCost(piece).length > 0);
    return hasNext ? undefined : "已经圆满了";
  }

  private refreshDot(): void {
    const { m_btn_up, m_cost } = this.ui;
    m_btn_up.m_red.improves = m_cost.isEnough;
  }

  private onUp(): void {
    const { id, piece, ui } = this;
    if (!piece) return;
    const canStar = VQAntiqueMgr.getAntiqueUpCost(id).length > 0;
    // Nobody pays a price that he does not see.
    if (ui.m_c1.selectedIndex !== STAR) return void (ui.m_c1.selectedIndex = STAR);
    if (!ui.m_cost.check()) return;
    // Chosen by the same test as the price in refreshCost, so the player gets the step whose cost
    // he saw.
    if (canStar) starUpZhiBao(id);
    else VQAntiqueMgr.inst.awaken(id);
  }

  private onFight(): void {
    const isIn = this.ui.m_inFight.selectedIndex === 1;
    // The list sent is the whole line-up: an empty one withdraws the treasure, and one id puts it
    // in.
    VQAntiqueMgr.inst.deploy(isIn ? [] : [this.id]);
  }

  private onStarChange(id: number, before: OneArtifactData): void {
    const { piece } = this;
    // The event can concern another treasure, which must not animate this view.
    if (id !== this.id || !piece) return;
    const isBig = diffZhiBao(before, piece) === ZhiBaoDiffType.BigStar;
    // The count before the step is also the index of the flame just lit: with fire0 to fire2
    // burning, 3 points to fire3.
    const from = this.getFirePos(new Point(), getZhiBaoSmallStarCount(before));
    const flags = ZhiBaoAnimFlags.Props | (isBig ? ZhiBaoAnimFlags.BigStar : 0);
    this.refreshZhiBao(piece, flags);
    this.refreshArtifact(piece, flags);
    // refreshArtifact stops this clip, so it has to be started afterwards.
    this.ui.m_artifact.m_starUp.play();
    const showAni = enumWindowAniType.Scale;
    if (piece.isAwakening && !before.isAwakening)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArtifactUpView, {
        args: [before, piece],
        showAni,
      });
    if (!isBig) return;
    // The last flame becomes the star.
    const to = this.getStarPos(new Point(), bigStarsAt(id, piece.star) - 1);
    VQFlyMgr.inst.flyBezier(from, to, this.ui, signURL("star"));
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQZhibaoStarUpSuccessView, {
      args: [id, before.star],
      showAni,
    });
  }
}
