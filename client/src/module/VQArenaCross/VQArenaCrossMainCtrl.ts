import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

enum CrossPage {
  Terrace = 0,
  Ranking = 1,
}

export class VQArenaCrossMainCtrl extends PageMainCtrl {
  static get ins(): VQArenaCrossMainCtrl {
    return single(VQArenaCrossMainCtrl);
  }

  override uiInfo = UINameConst.VQArenaCrossMainView;

  constructor() {
    super();
    this.registerCtrl(CrossPage.Terrace, UINameConst.VQArenaCrossChallengeView);
    this.registerCtrl(CrossPage.Ranking, UINameConst.VQArenaCrossRankView);
  }
}
