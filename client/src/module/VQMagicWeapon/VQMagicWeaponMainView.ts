/*
 * Shows the worn main and deputy weapons in their slots, with their skills, suits, attributes and
 * score, and leads to the bag, the choosers and the tips. `onAwake` collects the slots and ties
 * the taps and drags to them, so it must run before the first refresh. Requests go out through the
 * manager, and the handlers for a raised level or a changed formation draw everything first and
 * then play the effect on the slots concerned.
 */
import { AntiqueType } from "../../../message/enums";
import { UI_VQMagicWeaponMainView } from "../../../res/ui/VQMagicWeapon/screens";
import type { VQ_AntiqueLevelup_Arr_Msg } from "../../../message/vq/VQAntiqueMsg";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { carrySlots } from "./carrySlots";
import "./VQMagicSuitInfoList";
import { VQMagicWeaponMgr, type WeaponAttr } from "./VQMagicWeaponMgr";
import { collectSlots, type VQMagicWeaponSlot } from "./VQMagicWeaponSlot";
import { openChooser, openSuitPanel, skillText, valueText } from "./weaponLook";

/** One tap is offered for more steps than these. */
const FEW_STEPS = 5;

/** The hall of the magic weapons: four niches, six shelves, and what they are worth. */
export class VQMagicWeaponMainView extends FUIBase<UI_VQMagicWeaponMainView> {
  static override ui = UI_VQMagicWeaponMainView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.STOCK_CHANGED,
    EventName.VQ_MAGIC_WEAPON_LVUP,
    EventName.VQ_MAGIC_WEAPON_STARUP,
    EventName.VQ_MAGIC_WEAPON_ADD,
    EventName.VQ_ROLE_GRADE_CHANGED,
  ];

  private _mainSlots: VQMagicWeaponSlot[] = [];
  private _deputySlots: VQMagicWeaponSlot[] = [];
  /**
   * The first part is what the one-tap button sends, the second the number of steps, which decides
   * whether the button shows.
   */
  private _oneKeyUpDatas = VQMagicWeaponMgr.getMagicWeaponAutoLevelUpDatas();
  private _props: WeaponAttr[] = [];

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    this._mainSlots.forEach((slot, index) => slot.show(AntiqueType.Main, index));
    this._deputySlots.forEach((slot, index) => slot.show(AntiqueType.Deputy, index));
    // `show` both draws the list and returns the count, so the hint for no suit goes by the same
    // data.
    ui.m_noSuit.visible = ui.m_list_suitCount.show() === 0;
    ui.m_list_skill.setData(VQMagicWeaponMgr.ins.getFormationIds(), (id, cell) => {
      cell.m_icon.url = VQMagicWeaponMgr.getIcon(id);
      cell.m_title.text = skillText(id);
    });
    this.refreshProp();
    this.refreshBtnState();
  }

  refreshProp(): void {
    const { ui } = this;
    const props = VQMagicWeaponMgr.ins.getAllMagicWeaponProp();
    // The labels are numbered from 0 in the order in which the manager gives the attributes. An
    // attribute without a pair of labels is passed over here but still reaches the tip.
    props.forEach((prop, at) => {
      const [name, value] = [ui.getChild(`lab_attrN${at}`), ui.getChild(`lab_attrV${at}`)];
      if (name && value) [name.text, value.text] = [prop.name, valueText(prop)];
    });
    // `sort` reorders `props` itself, so it has to come after the labels are filled. The tip gets
    // copies, each with `show` added.
    this._props = props.sort((a, b) => a.sort - b.sort).map((prop) => ({ ...prop, show: 1 }));
    const score = VQMagicWeaponMgr.ins.getMagicWeaponScore();
    ui.m_fightPower.m_fight.text = StringUtils.convertNum(score);
  }

  refreshBtnState(): void {
    const { m_btn_easyUp, m_easyPlace } = this.ui;
    this._oneKeyUpDatas = VQMagicWeaponMgr.getMagicWeaponAutoLevelUpDatas();
    // Five steps still hide the button, six show it.
    m_btn_easyUp.visible = this._oneKeyUpDatas[1] > FEW_STEPS;
    // When it goes, its place stays: no other button slips under the thumb.
    m_easyPlace.visible ||= m_btn_easyUp.visible;
    m_btn_easyUp.enabled = true;
  }

  /**
   * What a tap does depends on the slot: a worn weapon opens its tip, an empty unlocked slot the
   * chooser, and a locked one only gives a notice. The look set by `show` decides the first case,
   * so the slots must be up to date.
   */
  popChooseTip(
    type: AntiqueType,
    index: number,
    chooser: (type: AntiqueType, index: number) => void,
  ): void {
    const slot = this.slotsOf(type)[index];
    const showAni = enumWindowAniType.Scale;
    if (slot.m_state.selectedPage === "worn")
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponTip, {
        args: [index, type],
        showAni,
      });
    else if (VQMagicWeaponMgr.ins.checkSlotUnlockByTypeIndex(type, index)) chooser(type, index);
    else FloatEffect.upItems("未解锁");
  }

  /**
   * A single answer can name slots of both kinds, so each is looked up by its own type and
   * position. A position without a slot is skipped.
   */
  refreshOneKeyLvInfo({ arr }: VQ_AntiqueLevelup_Arr_Msg): void {
    const raised = arr.map(({ type, pos }) => this.slotsOf(type)[pos]);
    this.refresh();
    for (const slot of raised) slot?.m_t3.play();
  }

  /**
   * An id of 0 means that nothing was put in, and a negative index that the weapon lies in no
   * slot; neither plays anything.
   */
  showPutOnEff(id: number): void {
    if (!id) return;
    const [type, index] = VQMagicWeaponMgr.ins.getAntiquePosById(id);
    const slot = index < 0 ? undefined : this.slotsOf(type)[index];
    if (!slot) return;
    this.refresh();
    slot.m_t1.play();
  }

  override onAwake(): void {
    const { ui } = this;
    // The order within each list matters: a slot's index here is the position that is shown,
    // unlocked and sent.
    [this._mainSlots, this._deputySlots] = collectSlots(ui);
    this._mainSlots.forEach((slot, index) =>
      slot.setClick(() => this.popChooseTip(AntiqueType.Main, index, openChooser)),
    );
    this._deputySlots.forEach((slot, index) =>
      slot.setClick(() => this.popChooseTip(AntiqueType.Deputy, index, openChooser)),
    );
    // Each call gets the slots of one kind, and the message names that kind, so weapons trade
    // places only among their own.
    carrySlots(this, this._mainSlots, (from, to) =>
      VQMagicWeaponMgr.ins.sendChangePos(AntiqueType.Main, from, to),
    );
    carrySlots(this, this._deputySlots, (from, to) =>
      VQMagicWeaponMgr.ins.sendChangePos(AntiqueType.Deputy, from, to),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_bag.m_red, VQReddotConst.magicWeaponBag);
    ui.m_bg.url = "dynamic/ui/uibg/bg_lb1.jpg";
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_easyUp.onClick(this, () =>
      VQMagicWeaponMgr.ins.sendMagicWeaponAutoLevelUp(this._oneKeyUpDatas[0]),
    );
    ui.m_btn_bag.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponBagView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_attr.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponAttrTip, {
        args: this._props,
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_restrain.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponRestrainView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_MAGIC_WEAPON_ONE_KEY_LVUP, this, this.refreshOneKeyLvInfo)
      .on(EventName.VQ_MAGIC_WEAPON_FORMATION, this, this.onFormation);
    // The kept place lasts for one visit: it is cleared before the refresh, which claims it again
    // if the button shows.
    this.ui.m_easyPlace.visible = false;
    this.refresh();
  }

  private slotsOf(type: number): VQMagicWeaponSlot[] {
    // Any type other than the main one is taken for deputy.
    return type === AntiqueType.Main ? this._mainSlots : this._deputySlots;
  }

  private onFormation(id: number, _slot: number, wokenSuit: number | undefined): void {
    // Needed although `showPutOnEff` refreshes too: that one returns early when a slot was
    // emptied, and the slot would keep its old look.
    this.refresh();
    this.showPutOnEff(id);
    // Opened last, after the slots show the formation that woke the suit.
    if (wokenSuit) openSuitPanel(wokenSuit, true);
  }
}
