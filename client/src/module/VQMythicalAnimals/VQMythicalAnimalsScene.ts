/*
 * Shows the beast on its pedestal and leads to the windows for upgrading, awakening, blood and
 * talents, and skins. Clicks and red dots are wired once in onAwake, while onEnable decides at
 * each opening whether this view may stay. A beast that is still locked sends the player on
 * through VQMythicalAnimalsUtils.open(). Otherwise redraw draws the pedestal from current data.
 */
import { UI_VQMythicalAnimalsScene } from "../../../res/ui/VQMythicalAnimals";
import { DataCenter } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { cheer, showPedestal } from "./beastLook";
import { ShrineView } from "./ShrineView";
import { VQMythicalAnimalsUtils } from "./VQMythicalAnimalsUtils";

/** The dog's row of `VQGamePanel`: the beast is at home with him. */
const HOME = 1217;

/** The shrine of the beast, and the ways to its growth. */
export class VQMythicalAnimalsScene extends ShrineView<UI_VQMythicalAnimalsScene> {
  static override ui = UI_VQMythicalAnimalsScene;

  protected override readonly follows = [EventName.VQ_DOGZDATA_UPDATE];

  protected override redraw(): void {
    showPedestal(this.ui);
  }

  override onAwake(): void {
    // Runs the shared setup of ShrineView, which this override would otherwise replace.
    super.onAwake();
    const { ui } = this;
    const [windows, dots] = [FGUIManager.ins, VQReddotManager.ins];
    ui.m_btn_upgrade.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQMythicalAnimalsUpgrade),
    );
    ui.m_btn_awake.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQMythicalAnimalsAwakeView),
    );
    ui.m_btn_blood.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQMythicalAnimalsBloodTalent),
    );
    ui.m_btn_skin.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQMythicalAnimalsSkinView),
    );
    ui.m_btn_home.onClick(this, () => JumpView.jump(HOME));
    // A tap on the beast itself opens nothing; it only sets off cheer.
    ui.m_spine.onClick(this, () => cheer(ui));
    dots.bindReddot(ui.m_btn_upgrade.m_red, VQReddotConst.mythicalAnimalsUpgrade);
    dots.bindReddot(ui.m_btn_awake.m_red, VQReddotConst.mythicalAnimalsAwake);
    dots.bindReddot(ui.m_btn_blood.m_red, VQReddotConst.mythicalAnimalsBloodTalent);
  }

  override onEnable(): void {
    // The tables name this view, whether the beast sleeps or not.
    if (!DataCenter.isUnlockDogzData()) {
      // Closes before handing over to open(), and returns so that no pedestal is drawn for a
      // locked beast.
      this.close();
      return VQMythicalAnimalsUtils.open();
    }
    this.redraw();
  }
}
