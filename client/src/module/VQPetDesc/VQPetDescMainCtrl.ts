/*
 * Ties the five tabs of the pet window to their page views and holds the arguments the pages are
 * opened with. changeArgs gives the same pet and list to all registered tabs, so it has to be
 * called again whenever the pet changes.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { PageMainCtrl } from "../../manager/FGUI/PageMainCtrl";
import { UINameConst } from "../../manager/FGUI/UINameConst";
import { PetDescTab } from "./PetDescTab";

/** The tabs of a pet's detail window. */
export class VQPetDescMainCtrl extends PageMainCtrl {
  constructor() {
    super();
    this.uiInfo = UINameConst.VQPetDescMainView;
    this.registerCtrl(PetDescTab.Level, UINameConst.VQPetDescLevelView);
    this.registerCtrl(PetDescTab.Equip, UINameConst.VQPetDescEquipView);
    this.registerCtrl(PetDescTab.Talent, UINameConst.VQPetTalentView);
    this.registerCtrl(PetDescTab.Conflate, UINameConst.VQPetDescConflateView);
    this.registerCtrl(PetDescTab.Desc, UINameConst.VQPetDescInfoView);
  }

  /** From now on every page is about `pet`, one of `pets`. */
  changeArgs(pet: DeputyGS2C, pets: readonly DeputyGS2C[]): void {
    this._onceArgsDic.clear();
    // Written for each key and not just for the tab on show, so a page that is opened later starts
    // with the present pet.
    for (const index of this._ctrlDic.keys()) this._argsDic[index] = [pet, pets];
  }
}
