/*
 * Draws one artifact with its level and star tabs and the members of its suit, and passes
 * level-ups, stars and awakening on to VQAntiqueMgr. Opening or switching runs through show, which
 * sets what is fixed for a piece and calls refresh; refresh draws the record's values and ends in
 * refreshTab, which works out costs, hints and buttons. The view changes no artifact itself: it
 * waits for the manager's events, which lead back into refresh and start the animations.
 */
import type { Transition } from "../../../../engine";
import { ArtifactType, VQModuleEm } from "../../../message/enums";
import { OneArtifactData } from "../../../message/game/OneArtifactData";
import { type Member, type SignTag, UI_VQAntiqueStarUpView } from "../../../res/ui/VQAntique";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import {
  type AttrPair,
  type ItemPair,
  VQArtifactSuitTbl,
  VQArtifactTbl,
  VQPropTbl,
} from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { whyNoOtherLook } from "../VQGetNewArtifact/rules";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { regionName, showMember, showName, showSignRow } from "./antiqueLook";
import { openFragmentExchange } from "./fragments";
import {
  awakeningCost,
  gradeForLevel,
  isWaiting,
  keptScore,
  levelCost,
  MIRROR,
  starCost,
} from "./rules";
import { showArtifactStar, VQAntiqueMgr } from "./VQAntiqueMgr";
import { isArtifactCanStarUp } from "./isArtifactCanStarUp";
import { openIdentification } from "./openIdentification";

const STAR_WIDTH = 64;
/**
 * The pages of the controller m_c1.
 */
const [LEVEL, STAR] = [0, 1];
const ENOUGH = "#00ff00";
const LACKING = "#ff0000";

export interface PropChange {
  key: string;
  nowValue: number;
  nextValue: number;
}

/** One story or normal artifact on its table: its level, its stars, its company. */
export class VQAntiqueStarUpView extends FUIBase<UI_VQAntiqueStarUpView> {
  static override ui = UI_VQAntiqueStarUpView;
  override blockOther = true;

  _canClick = true;
  _currencyBar!: VQCurrencyBar;

  private id = 0;
  /**
   * The level drawn last. onUpdate compares it with the record to tell a level-up from other
   * updates.
   */
  private shownLevel = 0;
  /** The last star has brought a mark to light. */
  private hasNewSign = false;
  /** The costs of the open tab. */
  private cost: ItemPair[] = [];
  /** There is a next step, and nothing but its cost before it. */
  private canRise = false;

  get canClick(): boolean {
    return this._canClick;
  }
  /** False while an effect covers the screen. */
  set canClick(can: boolean) {
    this._canClick = can;
    const { m_btn_back, m_btn_up, m_tab_level, m_tab_star } = this.ui;
    for (const button of [m_btn_back, m_btn_up, m_tab_level, m_tab_star]) button.touchable = can;
  }

  /** Each answer, and each login, brings a new record. */
  private get piece(): OneArtifactData {
    return DC.selfVo.vq_artifact.artifactArr[this.id];
  }

  override onAwake(): void {
    const { ui } = this;
    this._currencyBar = new VQCurrencyBar(ui.m_top);
    this._currencyBar.onAwake();
    this._currencyBar.currModule = VQModuleEm.VQAntiqueNormal;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // The function gives the reason against a tap: empty while the step is open, otherwise the
    // hint that refreshTab has written. A lack of items is no such reason; onUp checks that.
    offer(this, ui.m_btn_up, () => (this.canRise ? "" : ui.m_lab_need.text), this.onUp);
    ui.m_btn_change.onClick(this, this.onChangeClick);
    ui.m_btn_again.onClick(this, this.onAgain);
    ui.m_artifact.setClick(() => this.showDetails());
    ui.m_c1.onChanged(this, this.refreshTab);
  }

  override onEnable(piece: OneArtifactData): void {
    // Stock and role grade bear only on costs, hints and red marks, so those two events redraw the
    // tab and leave the rest of the view alone.
    E.ins
      .on(EventName.VQ_ANTIQUE_UPDATE, this, this.onUpdate)
      .on(EventName.VQ_ANTIQUE_STAR_CHANGE, this, this.onStarChange)
      .on(EventName.STOCK_CHANGED, this, this.refreshTab)
      .on(EventName.VQ_ROLE_GRADE_CHANGED, this, this.refreshTab);
    this._currencyBar.onEnable();
    this.show(piece);
  }

  override onDestroy(): void {
    this._currencyBar.onDestroy();
  }

  /** `next` follows at the label "nextAni" and then frees the taps; alone, `big` frees them. */
  playBigAni(big: Transition, next?: Transition | null): void {
    // An animation still under way is stopped first, and its hook is removed before that, so that
    // the earlier `next` cannot start in the middle of the new run.
    if (big.playing) {
      big.setHook("nextAni", null);
      big.stop();
    }
    this.canClick = false;
    if (next) big.setHook("nextAni", () => next.play(() => (this.canClick = true)));
    // The hook is removed at the end, or a later run without `next` would set off the old one.
    // With `next`, the taps stay locked here, because its own end frees them.
    big.play(() => {
      big.setHook("nextAni", null);
      if (!next) this.canClick = true;
    });
  }

  showPrice(value: number | null | undefined): void {
    const { m_price, m_lab_price, m_effect } = this.ui;
    const before = m_lab_price.text;
    const text = `估价 ${StringUtils.convertNum(value ?? 0)}`;
    m_price.visible = Boolean(value);
    m_lab_price.text = text;
    // The label's former text is the memory of the last price. The effect plays when the printed
    // text differs, but not when the label was empty.
    if (before !== "" && before !== text)
      ResManager.getResAndPlayGloader(m_effect, "VQEffectCultivationPropUp", "Effect");
  }

  showStar(piece: OneArtifactData, animated = false): void {
    const { m_stars, m_awake, m_starUp } = this.ui.m_artifact;
    showArtifactStar(m_stars, piece, animated);
    // The row is sized by the limit, not by the stars reached: a limit of 5 gives 5 * 64 = 320.
    m_stars.width = (VQArtifactTbl.getCfg(piece.id)?.limit_star ?? 0) * STAR_WIDTH;
    const hasStars = VQArtifactTbl.getCfg(piece.id)?.type === ArtifactType.Normal;
    // Stars and the awakening sign exclude each other, and a story piece has no stars to show.
    m_stars.visible = hasStars && !piece.isAwakening;
    // In an animated change the sign waits for the end of m_starUp, so that it does not appear
    // ahead of the effect.
    if (!animated) m_awake.visible = piece.isAwakening;
    else
      m_starUp.play(() => {
        m_awake.visible = piece.isAwakening;
      });
  }

  showPorps(piece: OneArtifactData): void {
    const isStarUp = this.ui.m_c1.selectedIndex === STAR;
    const now = VQAntiqueMgr.getArtifactPropOffset(piece);
    // With no star left to buy but an awakening still open, the next step of the star tab is the
    // awakening.
    const isNextAwake = isStarUp && starCost(piece).length === 0 && awakeningCost(piece).length > 0;
    // The preview is computed on a new object with isAwakening set, so the record's own piece
    // stays as it is.
    const next = isNextAwake
      ? VQAntiqueMgr.getArtifactPropOffset(OneArtifactData.with({ ...piece, isAwakening: true }))
      : isStarUp
        ? VQAntiqueMgr.getArtifactPropOffset(piece, 0, 1)
        : VQAntiqueMgr.getArtifactPropOffset(piece, 1);
    // Without a next step, or for a story piece, no line shows a second value or an arrow.
    const isTop = next.length === 0 || this.isStory;
    this.ui.m_list_prop.setData(this.sortPorps(isStarUp, now, next), (change, line) => {
      line.m_title.text = VQPropTbl.getName(change.key);
      line.m_value.text = this.solvePec(change.key, change.nowValue, 0);
      const rises = !isTop && change.nextValue > change.nowValue;
      line.m_next.text = rises ? this.solvePec(change.key, change.nextValue, 0) : "";
      line.m_arrow.alpha = Number(rises); // it keeps its place: the values stay in one column
    });
  }

  showYuPianList(suitId: number): void {
    const members = VQArtifactSuitTbl.getCfg(suitId)?.artifact ?? [];
    this.ui.m_list_yuPian.setData(members, (id, cell: Member) => {
      showMember(cell, id, this.id);
      const piece = DC.selfVo.vq_artifact.artifactArr[id];
      // Only an owned member other than the one on show can be switched to. The others keep their
      // item tips instead.
      const leadsOn = piece && piece.id !== this.id;
      cell.m_item.showTips = !leadsOn;
      // null removes a handler that an earlier draw may have left on this cell.
      cell.setClick(leadsOn ? () => this.switchTo(piece) : null);
    });
  }

  onCostRender(index: number, cell: UI_VQAntiqueStarUpView["m_list_cost"]["cells"][number]): void {
    const [key, need] = this.cost[index];
    const have = DC.getItemCostNum(key);
    cell.m_item.setData(key);
    // Having exactly the amount is enough: 10 of 10 is green, 9 of 10 red.
    const color = have >= need ? ENOUGH : LACKING;
    const { convertNum } = StringUtils;
    cell.m_count.text = `[color=${color}]${convertNum(have)}[/color]/${convertNum(need)}`;
  }

  onSignRender(index: number, cell: SignTag): void {
    showSignRow(this.piece.signs, index, cell, this.hasNewSign);
  }

  /** `added` is a bonus in per cent. */
  solvePec(key: string, value: number, added: number): string {
    // Percentages are stored in hundredths and the bonus is added to them: 1250 with 5 gives 12.50
    // + 5 = 17.50%. A flat value grows by the bonus in proportion and loses its fraction: 200 with
    // 5 gives 210.
    if (VQPropTbl.getCfg(key)?.unit === "%") return `${(value / 100 + added).toFixed(2)}%`;
    return String(added === 0 ? value : Math.trunc(value + (value * added) / 100));
  }

  onChangeClick(): void {
    openFragmentExchange(this.id);
  }

  /** Flat attributes first on the level tab, percentages first on the star tab; else as they come. */
  sortPorps(isStarUp: boolean, now: readonly AttrPair[], next: readonly AttrPair[]): PropChange[] {
    // The two lists are paired by position, not by key, so both must name the same attribute at
    // the same place. Where one is longer, the missing value of the other counts as 0.
    const rows = Array.from({ length: Math.max(now.length, next.length) }, (_, at) => ({
      key: (now.at(at) ?? next[at])[0],
      nowValue: now.at(at)?.[1] ?? 0,
      nextValue: next.at(at)?.[1] ?? 0,
    }));
    // 0 puts a row in front, 1 behind. On the level tab a flat attribute compares false with false
    // and gets 0, a percentage gets 1; on the star tab it is the other way round. The sort is
    // stable, so rows of one kind keep their order.
    const place = ({ key }: PropChange) =>
      Number((VQPropTbl.getCfg(key)?.unit === "%") !== isStarUp);
    return rows.sort((a, b) => place(a) - place(b));
  }

  private get isStory(): boolean {
    // Every type but Normal counts as story here, and so does an id without a row.
    return VQArtifactTbl.getCfg(this.id)?.type !== ArtifactType.Normal;
  }

  private show(piece: OneArtifactData): void {
    const { ui } = this;
    const row = VQArtifactTbl.getCfg(piece.id);
    if (!row) return this.close();
    // Set before the tab and the refresh below, since both find the piece through this id.
    this.id = piece.id;
    // Types count from 1, the pages of the controllers from 0.
    ui.m_kind.selectedIndex = ui.m_artifact.m_kind.selectedIndex = row.type - 1;
    // The view opens on the star tab if a star can be had at once, otherwise on the level tab.
    ui.m_c1.selectedIndex = isArtifactCanStarUp(piece.id) ? STAR : LEVEL;
    ui.m_artifact.m_icon.url = VQAntiqueMgr.inst.getIcon(piece.id);
    ui.m_lab_desc.text = row.desc;
    showName(ui.m_name, row.id);
    // Emptied so that the first price of a newly shown piece does not pass for a change and play
    // the effect.
    ui.m_lab_price.text = "";
    this.refresh();
  }

  /** What waits for its identification shows nothing else before. */
  private switchTo(piece: OneArtifactData): void {
    if (isWaiting(piece)) return openIdentification(piece.id);
    // A Best piece is not shown in this view, so tapping it does nothing.
    if (VQArtifactTbl.getCfg(piece.id)?.type === ArtifactType.Best) return;
    this.show(piece);
  }

  protected override redraw(): void {
    // The record may no longer hold this id. The view then closes, because refresh relies on
    // having a piece.
    if (this.piece) this.refresh();
    else this.close();
  }

  private refresh(animated = false): void {
    const { ui, piece } = this;
    const row = VQArtifactTbl.getCfg(piece.id);
    this.shownLevel = piece.lv;
    const suitId = VQAntiqueMgr.inst.getSuitIdByAntiqueId(piece.id);
    const score = keptScore(piece);
    const [, words] = VQAntiqueMgr.getQualityByScore(score);
    const parts = [regionName(row?.region ?? 0), `完整度${score} ${words}`];
    if (!this.isStory) parts.push(`${piece.lv}级`);
    ui.m_origin.text = parts.join(" · ");
    ui.m_artifact.m_table.url = VQAntiqueMgr.inst.getAntiqueTableUrl(piece.id);
    ui.m_artifact.m_light.url = VQAntiqueMgr.inst.getAntiqueLightUrl(piece.id);
    this.showPrice(piece.price);
    this.showStar(piece, animated);
    this.showYuPianList(suitId);
    // The renderer has to be in place before numItems is set, since that draws the rows.
    ui.m_list_sign.itemRenderer = (index, cell) => this.onSignRender(index, cell);
    ui.m_list_sign.numItems = piece.signs.length;
    this.refreshTab();
  }

  private refreshTab(): void {
    const { ui, piece } = this;
    const isStar = ui.m_c1.selectedIndex === STAR;
    const awakening = awakeningCost(piece);
    const stars = starCost(piece);
    // On the star tab the awakening's cost takes over once no star cost is left. onUp chooses
    // between the two requests by the same test, so what is shown is also what is asked for.
    this.cost = isStar ? (stars.length > 0 ? stars : awakening) : levelCost(piece);
    // A finished piece takes no more of them.
    const { quality = 0 } = VQArtifactTbl.getCfg(piece.id) ?? {};
    ui.m_btn_change.visible =
      VQAntiqueMgr.getClipByQuality(quality) > 0 && stars.length + awakening.length > 0;
    this.showPorps(piece);
    ui.m_list_cost.itemRenderer = (index, cell) => this.onCostRender(index, cell);
    ui.m_list_cost.numItems = this.cost.length;
    const grade = gradeForLevel(piece);
    // The role's grade holds back levels only. It is not tested at the top, where there is no next
    // level to wait for.
    const isLow = !isStar && this.cost.length > 0 && DC.selfVo.shipGrade < grade;
    // The first reason that applies is shown, and an empty text means that none does.
    ui.m_lab_need.text = this.isStory
      ? "它不升级，只讲故事。"
      : this.cost.length === 0
        ? "已经到顶了"
        : isLow
          ? `角色${grade}级可以再升`
          : "";
    // A piece with neither a star nor an awakening ahead, and not awakened, keeps the title for
    // stars.
    ui.m_btn_up.title = !isStar
      ? "升级"
      : piece.isAwakening
        ? "已开光"
        : stars.length > 0 || awakening.length === 0
          ? "升星"
          : "开光";
    // Missing items leave the step open, so the button still responds. The red mark is stricter
    // and wants the whole cost in stock; canRise also keeps it off for an empty cost, which
    // checkCost would pass.
    this.canRise = this.cost.length > 0 && !isLow;
    ui.m_btn_up.m_red.improves = this.canRise && VQAntiqueMgr.checkCost(0, this.cost);
    // The tabs' marks do not depend on which tab is open, so the player sees a possible step on
    // the other one as well.
    ui.m_tab_level.m_red.improves = VQAntiqueMgr.canLevelUp(piece);
    ui.m_tab_star.m_red.improves = isArtifactCanStarUp(piece.id) || VQAntiqueMgr.canAwaken(piece);
  }

  private onUp(): void {
    const { piece, ui } = this;
    // The request goes out only if the stock covers the cost last worked out by refreshTab.
    if (!DC.chkItemCostEnough(this.cost)) return;
    const isLevelup = ui.m_c1.selectedIndex === LEVEL;
    if (isLevelup || starCost(piece).length > 0) VQAntiqueMgr.inst.raise(piece.id, isLevelup);
    else VQAntiqueMgr.inst.awaken(piece.id);
  }

  /** The popup identifies it once more, and takes the mirror. Another copy that waits needs none. */
  private onAgain(): void {
    const { piece } = this;
    const reason = whyNoOtherLook(piece);
    if (reason) return FloatEffect.upItems(reason);
    if (isWaiting(piece) || DC.chkItemCostEnough([MIRROR])) openIdentification(piece.id);
  }

  private showDetails(): void {
    const tips = FGUITipsManager.ins.getData(EventName.VQ_TIPS_ARTIFACT_MAX_LEVEL);
    // Object.assign returns the tips object it has filled, so it can be shown in the same
    // statement.
    Object.assign(tips, { id: this.id, artifact: this.piece }).show();
  }

  private onUpdate(): void {
    // Compared before refresh, which overwrites shownLevel; afterwards the two would be equal and
    // the animation would not start.
    const hasRisen = this.piece.lv !== this.shownLevel;
    this.refresh();
    if (hasRisen) this.playBigAni(this.ui.m_bigAni, this.ui.m_nextAni);
  }

  private onStarChange(id: number, before: OneArtifactData): void {
    const { piece } = this;
    // The event goes out for any artifact, so those of other pieces are ignored.
    if (id !== this.id) return;
    // `before` is the copy from before the request, so a longer list of signs means that this step
    // added one. The flag is up for a single refresh, and later redraws do not mark the sign as
    // new again.
    this.hasNewSign = piece.signs.length > before.signs.length;
    this.refresh(true);
    this.hasNewSign = false;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArtifactUpView, {
      args: [before, piece],
      showAni: enumWindowAniType.Scale,
    });
  }
}
