/*
 * Shows the player's figure beside a card for the worn outfit, a card for the skill it brings and
 * the sum of the properties of his clothes and whole suits. Opening and each followed event run
 * the same refresh, which draws everything from the player's data. The buttons only lead on to
 * other windows, turn the figure or ask for the outfit to be taken off; the picture changes once
 * the data does.
 */
import type { Skeleton } from "../../../../../engine";
import { FashionPropType, Sex, SkillPos } from "../../../../message/enums";
import { UI_VQFashionShowView } from "../../../../res/ui/VQFashion";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import {
  type AttrPair,
  VQDressFashionSuitTbl,
  VQHeroTbl,
  VQPropTbl,
  VQSkillClientTbl,
  VQTentTbl,
} from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { PetCatalogue } from "../../VQPet/PetCatalogue";
import { showProps } from "../../VQProp/propText";
import { VQRoleFateCtr } from "../../VQRoleFate/VQRoleFateCtr";
import { KEEPS_ONE, outfitURL } from "../lookStates";
import { VQFashionCtr } from "../VQFashionCtr";
import { FashionPage, VQFashionMainCtrl } from "../VQFashionMainCtrl";
import { ANGLES, showLook, turnTo } from "./heroStage";
import { loadBgEffect } from "./loadBgEffect";

/** The hero in all that he wears, and what the looks give him together. */
export class VQFashionShowView extends FUIBase<UI_VQFashionShowView> {
  static override ui = UI_VQFashionShowView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_FASHION_DATA_CHANGED,
    EventName.VQ_FASHION_NEW_WEAR_CHANGE,
  ];

  readonly _ani = ANGLES;
  private hero: Skeleton | undefined = undefined;

  /**
   * The sum starts empty each time and grows through the value that pushProp returns, so calling
   * this again does not count a look twice.
   */
  refreshProp(): void {
    let props: AttrPair[] = [];
    for (const look of Object.values(DC.selfVo.vq_dfData.dic)) {
      // The tents stand among the clothes.
      if (!look || VQTentTbl.getCfg(look.cfgId)) continue;
      const row = VQHeroTbl.getCfg(look.cfgId);
      // A look counts with the star it has now. An id found in neither table is only logged, and
      // the rest are still added.
      if (row) props = VQPropTbl.pushProp(props, row.getProp(look.star));
      else console.warn("未知Hero", look.cfgId);
    }
    for (const suit of VQDressFashionSuitTbl.getAllCfg()) {
      // A suit gives all of its properties or none: 2 of 3 pieces add nothing, 3 of 3 add the
      // whole list.
      const [owned, needed] = suit.checkSuitIsProgress();
      if (owned >= needed) props = VQPropTbl.pushProp(props, suit.suit_prop);
    }
    this.ui.m_group_prop.visible = props.length > 0;
    showProps(this.ui.m_list_prop, props);
  }

  updateAni(): void {
    // The controller's index is the angle itself, 0 or 1.
    turnTo(this.hero, this.ui.m_c1.selectedIndex);
  }

  loadRoleSkin(path: string): Promise<void> {
    return loadBgEffect(path, this.ui.m_effect_bg);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // The button only changes the controller; its change event then calls updateAni, so the angle
    // has one source.
    ui.m_btn_change.onClick(this, () => (ui.m_c1.selectedIndex = 1 - ui.m_c1.selectedIndex));
    ui.m_c1.onChanged(this, this.updateAni);
    ui.m_comp_fashion.m_btn_change.onClick(this, () => {
      // This window closes before the other opens at the clothes' page.
      this.onClosePanel();
      VQFashionMainCtrl.ins.openOrCloseMainView(true, FashionPage.Hero);
    });
    ui.m_comp_fashion.m_btn_off.onClick(this, this.takeOff);
    ui.m_comp_skill.m_btn_operate.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFashionSkillView, { destroyOther: false }),
    );
  }

  override onEnable(): void {
    this.refresh();
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    // A job without a row falls back to the first outfit for the sex, 1501 for a woman and 1001
    // for anyone else. The card is therefore filled even when nothing is worn.
    const row =
      VQHeroTbl.getCfg(DC.selfVo.job) ??
      VQHeroTbl.getCfg(DC.selfVo.sex === Sex.Female ? 1501 : 1001);
    const card = ui.m_comp_fashion;
    card.title = row?.name ?? "";
    card.m_img_pinzhi.url = `dynamic/fashion/pinzhi${row?.quality ?? 1}.png`;
    card.icon = outfitURL(row?.id ?? 1001);
    card.m_des.text = row?.des ?? "";
    card.m_btn_off.grayed = this.isBare;
    ui.m_img_bg.url = row?.show_bj ? `dynamic/fashion/${row.show_bj}.png` : "";
    void this.loadRoleSkin(row?.show_bj ? `dynamic/uieffect/fashion/${row.show_effect}` : "");
    // No part is named in the look, unlike in the wardrobe, which passes its own skinCloth. If
    // loading brings no figure, the earlier one is kept, so turning still has something to work
    // on.
    void showLook(ui.m_container, {}, ui.m_c1.selectedIndex).then(
      (hero) => (this.hero = hero ?? this.hero),
    );
    this.refreshSkill();
    this.refreshProp();
  }

  private refreshSkill(): void {
    const card = this.ui.m_comp_skill;
    // An empty skill place gives no skill: the card then shows a hint and hides the stars.
    const skill = VQRoleFateCtr.ins.getSkillByType(SkillPos.Skill13);
    card.title = skill ? (VQSkillClientTbl.getCfg(skill.id)?.name ?? "") : "还没带技能";
    card.m_list_star.set({ value: skill?.lv ?? 0, visible: skill !== undefined });
    card.m_des.text = skill
      ? PetCatalogue.parseSkillDesc(skill.id, skill.lv)
      : "有本事的衣裳会教你一招";
  }

  /** He wears what he has begun in. */
  private get isBare(): boolean {
    // True for a job of 0 and for an outfit of quality 1. It both grays the button and stops the
    // request, so the two can't differ.
    const { job } = DC.selfVo;
    return !job || VQHeroTbl.getCfg(job)?.quality === 1;
  }

  private takeOff(): void {
    // Wearing the outfit that is already on is the request that takes it off. From a bare state
    // only the message appears.
    if (this.isBare) FloatEffect.upItems(KEEPS_ONE);
    else VQFashionCtr.ins.fashionWear(DC.selfVo.job, FashionPropType.Hero);
  }
}
