/*
 * Composes the pet that the detail window is showing, and follows the window's arrows to the next
 * one. Its handlers call super first, which settles the pet id, then make that pet the main one
 * and redraw.
 */
import { UI_VQPetDescConflateView } from "../../../res/ui/VQPetConflate";
import { EventName } from "../../manager/EventName";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import type { PetPageArgs } from "../VQPetDesc/PetDescPage";
import { PetComposeBase } from "./PetComposeBase";

/** The page of the detail window that composes the pet on its stage. */
export class VQPetDescConflateView extends PetComposeBase<UI_VQPetDescConflateView> {
  static override ui = UI_VQPetDescConflateView;
  override staysInLineup = true;

  onDogClick(): void {
    const tip = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
    tip.type = 1;
    tip.title = "小贴士";
    tip.context = "还原同系绝品品质以上灵兽，可以获取圣兽进化需要的材料。";
    tip.show();
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_dog.onClick(this, this.onDogClick);
  }

  override onEnable(args?: PetPageArgs): void {
    super.onEnable(args);
    // this.pet is looked up by the id that super.onEnable has just stored, so begin cannot come
    // earlier.
    this.begin(this.pet);
    this.refresh();
  }

  protected override onStep(petId: number): void {
    super.onStep(petId);
    // Without this the materials would still be judged for the pet that was left.
    this.setMain(this.pet);
    this.refresh();
  }
}
