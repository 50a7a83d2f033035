/*
 * Shows a weapon just gained and, when the player taps or the popup closes by itself, asks the
 * manager to put it into a free slot. While the request runs the popup stays open. The formation
 * event then opens the show view, which takes over the pause of the exploration and the duty to
 * report the popup as complete. With no free slot, a refusal or no answer in time, the popup
 * closes and reports completion itself.
 */
import { timer } from "../../../../engine";
import { UI_VQMagicWeaponNewGetView } from "../../../res/ui/VQMagicWeapon/starUp";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { tellBesides } from "../item/tellBesides";
import type { VQGetNewAntiqueData } from "../Tips/records/gains";
import { TipsBase } from "../Tips/TipsBase";
import { closeByItself } from "../VQAutoExplore/closeByItself";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { playGainSound } from "../VQPet/gainSound";
import { insightOf, slotGrades, slotsOf } from "./rules/slots";
import { MagicWeaponSuitAttrRenderCB } from "./suitEffects";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import { refreshLBBigIcon, showSuitHeading, showSuitMember, skillText } from "./weaponLook";
import { showNoStars } from "./weaponStars";

/** Without an answer the popup closes after so long. */
const WAIT_MS = 3000;
const { VQMagicWeaponNewGetView: popup, VQMagicWeaponShowView: show } = UINameConst;

/** A magic weapon that has just been found. A tap puts it into a free slot, if there is one. */
export class VQMagicWeaponNewGetView extends TipsBase<
  UI_VQMagicWeaponNewGetView,
  VQGetNewAntiqueData
> {
  static override ui = UI_VQMagicWeaponNewGetView;

  /**
   * It is -1 until a request is sent, then the slot asked for. It both blocks a second request and
   * tells the show view where the weapon went.
   */
  private _slotIndex = -1;
  /**
   * True once the show view has been asked for; from then on completion is no longer this popup's
   * to report.
   */
  private isHandedOver = false;

  refresh(): void {
    const { ui } = this;
    const { m_part1: part } = ui;
    const id = this.data.id ?? 0;
    const row = VQMagicWeaponMgr.getCfg(id);
    const suit = VQMagicWeaponMgr.ins.getOneAntiqueSuitDatasByAntiqueId(
      DC.selfVo.vq_antique,
      id,
      true,
    );
    const effects = suit?.effects ?? [];
    refreshLBBigIcon(ui.m_bigIcon, id);
    showNoStars(ui.m_bigIcon.m_star);
    ui.m_story.text = row?.desc ?? "";
    // The same search decides here what the hint promises and in onClosePanel what the tap does.
    ui.m_hint.text = freeSlotFor(id) < 0 ? "点击空白处收好" : "点击空白处戴上";
    // Kinds count from 1 and the pages from 0, so kind 2 selects page 1; an unknown weapon gets
    // page 0.
    part.m_type.selectedIndex = (row?.type ?? 1) - 1;
    part.m_skillDesc.text = skillText(id);
    showSuitHeading(suit, part.m_suit_iconNameCount);
    part.m_list_suitNames.m_list.setData(suit?.suitAntiqueIdAndStateDatas ?? [], showSuitMember);
    part.m_list_suitAttr.itemRenderer = (at, cell) =>
      MagicWeaponSuitAttrRenderCB(effects, at, cell);
    part.m_list_suitAttr.numItems = effects.length;
    part.m_t0.play();
    playGainSound(VQMagicWeaponMgr.getQuality(id));
  }

  override onEnable(record: VQGetNewAntiqueData): void {
    super.onEnable(record);
    // A slot left over from an earlier showing would make onClosePanel return at once, and the
    // weapon could not be put on.
    this._slotIndex = -1;
    this.isHandedOver = false;
    E.ins.on(EventName.VQ_MAGIC_WEAPON_FORMATION, this, this.onFormation);
    this.refresh();
    tellBesides([insightOf(record.id ?? 0, 0)]);
    pauseExploration(popup.uiName);
    closeByItself(this, this.onClosePanel);
  }

  override onClosePanel(): void {
    const id = this.data.id ?? 0;
    // A request is already on its way, so further taps do nothing.
    if (this._slotIndex >= 0) return;
    this._slotIndex = freeSlotFor(id);
    if (this._slotIndex < 0) return this.closePanel();
    // Set before the request, so that a missing answer still closes the popup; a refusal closes it
    // sooner through the callback.
    timer.once(WAIT_MS, this, this.closePanel);
    VQMagicWeaponMgr.ins.sendEquipMagicWeapon(id, this._slotIndex, () => this.closePanel());
  }

  override onDestroy(): void {
    VQAutoExploreMgr.ins.setPause(false, popup.uiName);
    if (!this.isHandedOver) E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }

  /** The answer for the weapon before may come late. */
  private onFormation(id: number): void {
    // A swap of two slots raises the same event with a weapon of 0, which is turned away here too.
    if (id !== this.data.id) return;
    const { m_part1: part } = this.ui;
    // The centre of the part in global coordinates, because the show view converts the point into
    // its own. With x 100 and width 40 the point lies at 120 in the parent.
    const point = part.parent!.localToGlobal(part.x + part.width / 2, part.y + part.height / 2);
    // It has to be set before closePanel, else onDestroy would report completion while the show
    // view is still to come.
    this.isHandedOver = true;
    FGUIManager.ins.createOrOpenPanel2(show, {
      args: [this.data.id ?? 0, this._slotIndex, { x: point.x, y: point.y }],
      // If the view does not open, its onDestroy cannot report completion, so it is done here.
      openErrorBack: () => E.ins.event(EventName.POPUP_EXECUTE_COMPLETE),
    });
    // The new pause is taken before this popup gives up its own, so the exploration does not run
    // on in between.
    pauseExploration(show.uiName);
    this.closePanel();
  }
}

/** The pause ends with the view of that name. */
function pauseExploration(uiName: string): void {
  if (VQAutoExploreMgr.ins.isOpen) VQAutoExploreMgr.ins.setPause(true, uiName);
}

/** The first open slot of the weapon's kind in which nothing lies; -1 if there is none. */
function freeSlotFor(id: number): number {
  const type = VQMagicWeaponMgr.getCfg(id)?.type ?? 0;
  const slots = slotsOf(DC.selfVo.vq_antique, type);
  // The grades only supply the number of slots; their values are ignored. If slot 0 is filled and
  // slot 1 is open and empty, the result is 1.
  return slotGrades(type).findIndex(
    (_, index) =>
      VQMagicWeaponMgr.ins.checkSlotUnlockByTypeIndex(type, index) && !slots[index]?.antiqueId,
  );
}
