/*
 * Draws the slots of both kinds, flies the weapon's icon from the point it is given to its slot,
 * and then reveals three lines: attributes, skill and suit. The texts are filled in before the
 * flight, so landing only has to start their animations. Without a matching slot the flight is
 * left out and the lines come at once. When the view goes, it ends its pause of the exploration
 * and reports the popup as complete.
 */
import { Ease, type PointLike, timer, tweenSeconds } from "../../../../engine";
import { AntiqueType } from "../../../message/enums";
import { signURL } from "../../../res/ui/VQCommon";
import { UI_VQMagicWeaponShowView } from "../../../res/ui/VQMagicWeapon/starUp";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { VQAntiqueSuitTbl } from "../../tbl";
import { closeByItself } from "../VQAutoExplore/closeByItself";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { addAttrs, VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import { collectSlots } from "./VQMagicWeaponSlot";
import { skillText, valueText } from "./weaponLook";

const FLIGHT_SECONDS = 0.7;
/**
 * The three lines start at 0, 260 and 520 ms.
 */
const LINE_APART_MS = 260;

/** A new weapon flies to its place in the hall, and tells what it has woken there. */
export class VQMagicWeaponShowView extends FUIBase<UI_VQMagicWeaponShowView> {
  static override ui = UI_VQMagicWeaponShowView;

  override onEnable([id, index, point]: [id: number, slot: number, from: PointLike]): void {
    const { ui } = this;
    const type = VQMagicWeaponMgr.getCfg(id)?.type ?? AntiqueType.Main;
    const halls = collectSlots(ui);
    // The halls are indexed from 0 while kinds count from 1, hence the +1 here and the -1 where
    // the target is looked up.
    halls.forEach((slots, kind) => slots.forEach((slot, at) => slot.show(kind + 1, at)));
    for (const slot of halls.flat()) slot.m_red.visible = false;
    ui.m_name.text = VQMagicWeaponMgr.getCfg(id)?.name ?? "";
    this.tell(id);
    closeByItself(this, this.close);

    const target = halls[type - 1]?.[index];
    ui.m_icon.url = VQMagicWeaponMgr.getIcon(id);
    ui.m_icon.visible = target !== undefined;
    if (!target) return this.showLines();
    // The player's record already has the weapon in this slot, so what the slot shows is hidden
    // until the icon lands; else the weapon would be seen twice.
    target.m_slot.visible = false;
    // Half the width serves for both axes, so the icon is taken to be square.
    const half = ui.m_icon.width / 2;
    const start = ui.globalToLocal(point.x, point.y);
    const end = target.localToNode(ui, target.width / 2, target.height / 2);
    ui.m_icon.setXY(start.x - half, start.y - half);
    // The icon shrinks to the slot's width but never grows: a slot of 90 and an icon of 180 give
    // 0.5, a slot of 200 gives 1.
    const scale = Math.min(1, target.width / ui.m_icon.width);
    const place = { x: end.x - half, y: end.y - half, scaleX: scale, scaleY: scale };
    tweenSeconds.to(ui.m_icon, place, FLIGHT_SECONDS, {
      owner: this,
      ease: Ease.cubicOut,
      onComplete: () => {
        ui.m_icon.visible = false;
        target.m_slot.visible = true;
        target.m_t1.play();
        this.showLines();
      },
    });
  }

  /**
   * The popup before this one left both duties here: without them the exploration would stay
   * paused under this name and completion would go unreported.
   */
  override onDestroy(): void {
    VQAutoExploreMgr.ins.setPause(false, UINameConst.VQMagicWeaponShowView.uiName);
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }

  private tell(id: number): void {
    const { m_active1: values, m_active2: skill, m_active3: effect } = this.ui;
    const mgr = VQMagicWeaponMgr.ins;
    // The weapon is normally worn by now, so its slot's level counts in these values; were it not
    // worn, the level would be 0.
    const { base, special } = mgr.propsOf(id, mgr.slotLevelOf(id));
    const suit = mgr.getOneAntiqueSuitDatasByAntiqueId(DC.selfVo.vq_antique, id);
    values.m_icon.url = signURL("power");
    // Starting from an empty list, addAttrs merges equal attributes: 100 from base and 20 from
    // special become one entry of 120.
    values.m_title.text = addAttrs([], [...base, ...special])
      .map((attr) => `${attr.name}+${valueText(attr)}`)
      .join("  ");
    skill.m_icon.url = signURL("awaken");
    skill.m_title.text = skillText(id);
    if (!suit) return;
    const { suitId, minQuality, wearCount, suitAntiqueIdAndStateDatas: members } = suit;
    effect.m_icon.url = VQMagicWeaponMgr.getSuitIcon(suitId, minQuality);
    const name = VQAntiqueSuitTbl.getCfg(suitId)?.name ?? "";
    // Worn members against all members of the suit, such as 2/4.
    effect.m_title.text = `套装“${name}”${wearCount}/${members.length}`;
  }

  private showLines(): void {
    const { m_active1, m_active2, m_active3 } = this.ui;
    [m_active1, m_active2, m_active3].forEach((line, at) =>
      timer.once(at * LINE_APART_MS, this, () => {
        line.alpha = 1;
        line.m_t0.play();
      }),
    );
  }
}
