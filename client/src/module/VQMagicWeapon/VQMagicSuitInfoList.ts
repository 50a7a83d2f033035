/*
 * Draws the worn suits with icon, quality and progress for whichever panel holds the component. It
 * follows no events itself, so the panel calls `show` on each refresh.
 */
import { UI_VQMagicSuitCountList } from "../../../res/ui/VQMagicWeapon/parts";
import { DC } from "../../manager/DataCenter";
import { LOWEST_GRADE, VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import { openSuitPanel } from "./weaponLook";

/** The suits that the player wears. A tap tells what one does. */
export class VQMagicSuitInfoList extends UI_VQMagicSuitCountList.Base {
  /** How many there are. */
  show(): number {
    const suits = VQMagicWeaponMgr.ins.getEquipSuitDatas(DC.selfVo.vq_antique);
    this.m_list.setData(suits, (suit, cell) => {
      const { suitId, minQuality, wearCount, suitAntiqueIdAndStateDatas: members } = suit;
      // The controller's pages count from 0, which stands for the lowest grade.
      cell.m_quality.selectedIndex = minQuality - LOWEST_GRADE;
      cell.m_img_icon.url = VQMagicWeaponMgr.getSuitIcon(suitId, minQuality);
      cell.m_lab_prog.text = `${wearCount}/${members.length}`;
      cell.setClick(() => openSuitPanel(suitId));
    });
    return suits.length;
  }
}

// Runs on import, which is why panels import this module without taking a name from it: their
// component gets `show` this way.
UI_VQMagicSuitCountList.bind(VQMagicSuitInfoList);
