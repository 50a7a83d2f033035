/*
 * Shows one chosen lingbao with its stars, its properties now and one star later, its skill and
 * the cost, and asks for the next star. The page works on placed lingbao or on those in the bag,
 * settled when it is opened. A click notes the star row of that moment; when a star update comes,
 * a higher row than the noted one counts as a rise and sets off the effects. An update that does
 * not raise the row only redraws the page.
 */
import { UI_VQLingBaoStarupView } from "../../../res/ui/VQLingBao/growth";
import type { ChoiceCell } from "../../../res/ui/VQLingBao/parts";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQLingBaoStarLvTbl } from "../../tbl";
import { openFragmentExchange } from "../VQAntique/fragments";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { GrowthPage } from "./GrowthPage";
import {
  nextQuality,
  propTexts,
  qualityName,
  showBig,
  showCost,
  showProp,
  showStar,
  skillText,
  starsOf,
} from "./lingbaoLook";
import { starCost } from "./rules";
import type { LingBaoPageArgs } from "./VQLingBaoDevelopMainCtrl";

/** The stars of a lingbao: of one that is placed, or of those in the bag. */
export class VQLingBaoStarupView extends GrowthPage<UI_VQLingBaoStarupView> {
  static override ui = UI_VQLingBaoStarupView;

  protected readonly starDot = VQReddotConst.lingbaoStar;
  private isOfBag = false;
  /** The lingbao's star row when the next one was asked for. */
  private askedAt = 0;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_starUp.onClick(this, this.onClickStarUp);
    this.ui.m_btn_change.onClick(this, () => openFragmentExchange(this.selected.cfgId));
  }

  override onEnable(args?: LingBaoPageArgs): void {
    E.ins.on(EventName.VQ_LING_BAO_STAR_UPDATE, this, this.onStarUpdate);
    super.onEnable(args);
    const { ui, isOfBag } = this;
    // The tab dots follow the source of the list, so isOfBag, which openOn writes, has to be
    // settled by now.
    const [active, passive] = isOfBag
      ? [VQReddotConst.lingbaoBagStar1, VQReddotConst.lingbaoBagStar2]
      : [VQReddotConst.lingbaoBattleStar1, VQReddotConst.lingbaoBattleStar2];
    VQReddotManager.ins.bindReddot(ui.m_btn_active.m_red, active);
    VQReddotManager.ins.bindReddot(ui.m_btn_passive.m_red, passive);
  }

  protected override openOn(args: LingBaoPageArgs | undefined): void {
    // Slot 0 together with a real lingbao means the bag. Missing arguments, or slot 0 with cfgId
    // 0, lead to the placed ones.
    this.isOfBag = args?.slot === 0 && args.cfgId > 0;
    super.openOn(args);
  }

  /** Of the bag, those that can gain a star come first. */
  protected entriesOf(type: number): LingBaoPageArgs[] {
    if (!this.isOfBag)
      return this.mgr
        .getLingBaoSlotByType(type)
        .map(({ pos, lingbaoId }) => ({ slot: pos, cfgId: lingbaoId }));
    // canStar is worked out once per lingbao before sorting, not in every comparison. The sort is
    // stable, so lingbao with the same answer keep the order of the bag.
    return this.mgr
      .getLingBaoBagByType(type)
      .map((lingbao) => ({
        lingbao,
        canStar: Number(this.mgr.canStar(lingbao.cfgId, lingbao.starLvId)),
      }))
      .sort((a, b) => b.canStar - a.canStar)
      .map(({ lingbao: { cfgId } }) => ({ slot: 0, cfgId }));
  }

  protected decorate({ cfgId }: LingBaoPageArgs, cell: ChoiceCell): void {
    const starLvId = this.mgr.getLingBaoStarLv(cfgId);
    cell.m_title.text = "";
    cell.m_red.visible = this.mgr.canStar(cfgId, starLvId);
  }

  protected refreshView(): void {
    const { ui, mgr, starLvId } = this;
    const { slot, cfgId } = this.selected;
    const star = VQLingBaoStarLvTbl.getCfg(starLvId);
    const next = VQLingBaoStarLvTbl.getCfg(starLvId + 1);
    const cost = starCost(cfgId, starLvId);
    // starCost gives undefined when there is no further star, and the rest of the method takes
    // that as the top.
    const isMax = cost === undefined;
    // An advance is a step into another quality: from a row of quality 2 to one of quality 3, but
    // not from 2 to 2. Without the isMax test a top row with no successor would count too, as
    // undefined differs from its quality.
    const isAdvance = !isMax && next?.quality !== star?.quality;
    showBig(this.big, cfgId, starLvId, slot ? `位置 ${mgr.getSlotLv(slot)}级` : "还没上树");
    ui.m_state.selectedIndex = Number(isAdvance);
    ui.m_isMax.selectedIndex = Number(isMax);

    const hasRisen = this._isShowEff && starLvId > this.askedAt;
    const reached = [star?.star ?? 0, star?.quality ?? 0] as const;
    ui.m_list_star.itemRenderer = (at, cell) => showStar(at, cell, reached, hasRisen);
    ui.m_list_star.numItems = starsOf(starLvId);

    const level = mgr.getSlotLv(slot);
    const now = mgr.getProps(starLvId, level, cfgId);
    // At the top there is nothing to compare with, so the later properties are an empty list.
    const later = isMax ? [] : mgr.getProps(starLvId + 1, level, cfgId);
    ui.m_list_prop.setData(propTexts(now, later), (line, cell) => {
      showProp(line, cell, isMax);
      if (hasRisen) cell.m_t0.play();
    });
    ui.m_skill.text = skillText(cfgId, starLvId);
    // The result is itself a star row, used for both the name and the skill text; without one the
    // line is left empty.
    const better = nextQuality(starLvId);
    ui.m_nextSkill.text = better ? `${qualityName(better)} ${skillText(cfgId, better)}` : "";
    ui.m_list_cost.setData(cost ?? [], showCost);
    ui.m_btn_starUp.m_red.visible = mgr.canStar(cfgId, starLvId);
  }

  private onClickStarUp(): void {
    const { cfgId } = this.selected;
    const cost = starCost(cfgId, this.starLvId);
    if (!cost || !DC.chkItemCostEnough(cost, true)) return;
    this.mgr.sendLingBaoStarupMsg(cfgId, () => (this._isShowEff = false));
    this._isShowEff = true;
    // onStarUpdate compares with this row to tell a rise of this lingbao from an update about
    // another.
    this.askedAt = this.starLvId;
  }

  /** The star may be another's, chosen before this one. */
  private onStarUpdate(): void {
    const hasRisen = this._isShowEff && this.starLvId > this.askedAt;
    // m_state still holds what refreshView last drew, so it tells whether the star just gained was
    // an advance. It must be read before redraw, which sets it for the next star.
    if (hasRisen && this.ui.m_state.selectedIndex === 1) {
      const { cfgId, slot } = this.selected;
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLingBaoAdvanceSuccessView, {
        args: { cfgId, slot },
        showAni: enumWindowAniType.Scale,
      });
    }
    this.redraw();
    // Cleared after redraw because refreshView reads the flag to play the star and property
    // effects; clearing it sooner would drop them.
    if (hasRisen) this._isShowEff = false;
  }
}
