import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

export enum FashionPage {
  Weapon = 0,
  Hero = 1,
  Tent = 2,
}

/** The pages of the looks. `argsDic` gives a page its look once: [the paid list or not, the look]. */
export class VQFashionMainCtrl extends PageMainCtrl {
  static get ins(): VQFashionMainCtrl {
    return single(VQFashionMainCtrl);
  }

  override uiInfo = UINameConst.VQFashionMainView;

  constructor() {
    super();
    this.registerCtrl(FashionPage.Weapon, UINameConst.VQFashionWeaponView);
    this.registerCtrl(FashionPage.Hero, UINameConst.VQFashionHeroView);
    this.registerCtrl(FashionPage.Tent, UINameConst.VQFashionTentView);
  }

  override get firstTab(): number {
    return FashionPage.Hero;
  }

  openLook(page: FashionPage, isPaid: boolean, id: number): void {
    this.argsDic[page] = [Number(isPaid), id];
    this.openOrCloseMainView(true, page);
  }
}
