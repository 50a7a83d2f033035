/*
 * Lists the pets of the lineup with their faces, levels and holes, and opens the inlay screen for
 * the one that is tapped. The list is rebuilt from the current lineup when the screen opens and in
 * redraw; the dot on the synthesis button is bound once, in onAwake.
 */
import { UI_VQGemstoneMainView } from "../../../res/ui/VQGemstone";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { PetMgr } from "../VQPet/PetMgr";
import { lineupPets } from "../VQProp/power";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { showHole, shownHoles } from "./holes";
import { canInlay } from "./VQGem";

/** The gem house: the lineup with its holes, and the way to the synthesis. */
export class VQGemstoneMainView extends FUIBase<UI_VQGemstoneMainView> {
  static override ui = UI_VQGemstoneMainView;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  override onAwake(): void {
    const { m_btn_synt } = this.ui;
    m_btn_synt.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGemstoneSyntView),
    );
    VQReddotManager.ins.bindReddot(m_btn_synt.m_red, VQReddotConst.gemSynt);
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const pets = lineupPets(DC.selfVo);
    this.ui.m_empty.visible = pets.length === 0;
    this.ui.m_list.setData(pets, (pet, cell) => {
      cell.m_pet.showTips = false;
      cell.m_pet.setData(pet.cfgId);
      cell.m_pet.m_icon.icon = PetMgr.getPetFace(pet.cfgId);
      // The same test as behind the dot for inlaying, here for one pet, so the player sees which
      // of them has a hole to fill.
      cell.m_pet.setRed(false, canInlay(pet));
      cell.m_title.text = `${PetMgr.getPetName(pet.cfgId, DC.selfVo.userPetTaletData)}  ${pet.lv}级`;
      cell.m_holes.setData(shownHoles(pet), (_, item, hole) => showHole(item, pet, hole));
      // The lineup goes along with the pet, so that the arrows of the inlay screen lead through
      // the pets listed here.
      cell.setClick(() =>
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGemstoneInlayView, { args: [pet, pets] }),
      );
    });
  }
}
