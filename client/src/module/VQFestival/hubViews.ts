/*
 * Gives each festival a page on top of `HubPage`; the classes add no methods, only the fields that
 * differ: the layout, the dot keys, the music number and, for all but one, the skeleton's path.
 * Dot keys go by position, so their order has to follow the places of the layout. Most of these
 * keys get their counts from the table in `reddots.ts`, so a key changed here has to be changed
 * there as well.
 */
import {
  UI_VQActivityDaMoFengQiView,
  UI_VQActivityKaiFuQingDian2026View,
  UI_VQActivityLinShouShiLianView,
  UI_VQActivityNanLingXuYingView,
  UI_VQActivityWuYi2026View,
  UI_VQActivityXinChun2025View,
  UI_VQActivityZhenHunShiLianView,
} from "../../../res/ui/VQFestival";
import { VQReddotConst as red } from "../VQReddot/VQReddotConst";
import { HubPage } from "./HubPage";

export class VQActivityKaiFuQingDian2026View extends HubPage {
  static override ui = UI_VQActivityKaiFuQingDian2026View;
  protected readonly _reddotArr = [
    red.daoHangDianDiao,
    red.trialTask,
    red.kaifuduihuan2026,
    red.kaiFuTeHui,
  ];
  protected override readonly skeleton = "kaifuqingdian/dz_kaifuqingdian";
  protected readonly music = 211;
}

export class VQActivityDaMoFengQiView extends HubPage {
  static override ui = UI_VQActivityDaMoFengQiView;
  protected readonly _reddotArr = [
    red.DaMoFengQiDaBiao,
    red.DaMoFengQiTrialTask,
    red.DaMoFengQiDigging,
    red.DaMoFengQiDuihuan,
    red.DaMoFengQiLogin,
  ];
  protected override readonly skeleton = "damofengqi/dz_damofengqi";
  protected readonly music = 218;
}

/** Its second place is no button: the pass lies in the sixth. */
export class VQActivityNanLingXuYingView extends HubPage {
  static override ui = UI_VQActivityNanLingXuYingView;
  /**
   * The pass's key stands twice to keep the positions: without the entry in the second place the
   * four after it would each move up by one, and the login's dot would fall on the third.
   */
  protected readonly _reddotArr = [
    red.NanLingXuYingDaBiao,
    red.NanLingXuYingBattlePass,
    red.NanLingXuYingHuanLeTanBao,
    red.NanLingXuYingLogin,
    red.NanLingXuYingDuihuan,
    red.NanLingXuYingBattlePass,
  ];
  protected override readonly skeleton = "nanlingxuying/dz_mingjishilian";
  protected readonly music = 215;
}

export class VQActivityZhenHunShiLianView extends HubPage {
  static override ui = UI_VQActivityZhenHunShiLianView;
  protected readonly _reddotArr = [
    red.ZhenHunShiLianDaBiao,
    red.ZhenHunShiLianBattlePass,
    red.ZhenHunShiLianZhaoYiZhao,
    red.ZhenHunShiLianLogin,
    red.ZhenHunShiLianDuihuan,
  ];
  protected override readonly skeleton = "zhenhunshilian/dz_zhenhunshilian";
  protected readonly music = 216;
}

export class VQActivityWuYi2026View extends HubPage {
  static override ui = UI_VQActivityWuYi2026View;
  /**
   * The order is this page's own: the exchange comes second here, but fourth or fifth on the pages
   * of the other trials.
   */
  protected readonly _reddotArr = [
    red.WuYi2026MiniGame,
    red.WuYi2026Duihuan,
    red.WuYi2026ZhuanPan,
    red.WuYi2026Login,
    red.WuYi2026TeHui,
  ];
  protected override readonly skeleton = "wuyi/dz_51huodong";
  protected readonly music = 212;
}

/** The beasts themselves are its hosts. */
export class VQActivityLinShouShiLianView extends HubPage {
  static override ui = UI_VQActivityLinShouShiLianView;
  protected readonly _reddotArr = [
    red.lingshoushilianDaBiao,
    red.lingshoushilianTrialTask,
    red.lingshoushilianDigging,
    red.lingshoushilianDuihuan,
    red.lingshoushilianLogin,
  ];
  /**
   * With no skeleton set, whatever `HubPage` declares for it stands.
   */
  protected readonly music = 217;
}

/** The lantern fair. */
export class VQActivityXinChun2025View extends HubPage {
  static override ui = UI_VQActivityXinChun2025View;
  protected readonly _reddotArr = [red.lanternFairTasks, red.lanternFairExchange];
  protected override readonly skeleton = "xinchun/dz_xinchun";
  protected readonly music = 215;
}
