import { ActivityHallStyle, FunctionOpenType, VQActivityPos } from "../../../../message/enums";
import {
  ActivityBtn,
  type GatedEntrance,
  type UI_Entrance,
} from "../../../../res/ui/VQMainFunction";
import { VQActivityPosExtensionTbl } from "../../../tbl";
import { EntranceFrom } from "../../../VQDefines";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import {
  ActivityProxyBase,
  KaiFuQingDianProxy,
  NuHaiXunZongProxy,
} from "./entranceProxy/activityProxies";
import type { EntranceParams } from "./entranceProxy/EntranceProxyBase";
import {
  BonusVoucherProxy,
  BossTowerProxy,
  RelicsExploreProxy,
} from "./entranceProxy/featureProxies";
import { FirstRechargeProxy } from "./entranceProxy/FirstRechargeProxy";
import { GambleStoneProxy } from "./entranceProxy/GambleStoneProxy";
import { VQEntranceIcon } from "./VQEntranceIcon";

/** The activity position of the sea trail. */
const SEA_TRAIL_POS = 306;

export interface ActivityIcon extends Pick<
  EntranceParams,
  "btnName" | "openType" | "reddotName" | "hallType"
> {
  /** The activity position. */
  key: number | string;
}

/** The icons of a function area: those of features, and on the camp site those of activities. */
export class VQMainFunctionEntrance extends VQEntranceIcon<UI_Entrance> {
  constructor(ui: UI_Entrance, from: EntranceFrom) {
    super(ui, from);
    const { Activity, BossWanted, RelicsExplore, FirstRecharge, GambleStone } = FunctionOpenType;
    const red = VQReddotConst;
    this._addToProxyMap(BonusVoucherProxy, {
      key: "bonusVoucher",
      btn: ui.m_bonusVoucher,
      openType: Activity,
    });
    this._addToProxyMap(BossTowerProxy, {
      key: "bossTower",
      btn: ui.m_bossTower,
      openType: BossWanted,
    });
    this._addToProxyMap(RelicsExploreProxy, {
      key: "relicsExplore",
      btn: ui.m_relicsExplore,
      openType: RelicsExplore,
      reddotName: red.relicsExploreEnough2,
    });
    this._addToProxyMap(FirstRechargeProxy, {
      key: "firstRecharge",
      btn: ui.m_firstRecharge,
      openType: FirstRecharge,
    });
    this._addToProxyMap(GambleStoneProxy, {
      key: "gambleStone",
      btn: ui.m_gambleStone,
      openType: GambleStone,
      reddotName: red.gambleStone,
      leadsTo: 1237,
    });
    if (from !== EntranceFrom.MainCampsite) return;
    const opening = { key: VQActivityPos.KaiFuQingDian2026LB, reddotName: red.kaiFu };
    this.addActivityData({ ...opening, openType: Activity }, KaiFuQingDianProxy);
    const seaTrail = { key: SEA_TRAIL_POS, reddotName: red.lingshoushilian };
    this.addActivityData({ ...seaTrail, openType: Activity }, NuHaiXunZongProxy);
  }

  /** A position's button is made once, hidden until its proxy shows it. */
  getActiveBtn(pos: number): GatedEntrance {
    const name = `m_${pos}`;
    const held: GatedEntrance | undefined = Reflect.get(this._ui, name);
    if (held) return held;
    const button = ActivityBtn.with({ visible: false }).create();
    this._ui.addMember(name, button);
    return this._ui.m_activitiesGroup.addChild(button.set({ name }));
  }

  addActivityData(data: ActivityIcon, kind = ActivityProxyBase): void {
    const pos = Number(data.key);
    const btn = this.getActiveBtn(pos);
    this._addToProxyMap(kind, {
      key: String(data.key),
      btn,
      btnName: data.btnName || (VQActivityPosExtensionTbl.getCfg(pos)?.name ?? ""),
      openType: data.openType,
      reddot: btn.m_red,
      reddotName: data.reddotName,
      hallType: data.hallType ?? ActivityHallStyle.General3,
      condition: () => this.from === EntranceFrom.MainCampsite,
    });
  }
}
