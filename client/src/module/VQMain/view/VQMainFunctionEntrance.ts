/*
 * Registers a proxy for each entrance icon of one function area, keyed by a string in the proxy
 * map inherited from the base class. The constructor adds the feature icons everywhere, but
 * continues to activities, passes and the market only on the camp site. The many table-driven
 * activities are merely queued there, and their buttons are made later, in small steps or at the
 * latest when the area is enabled. Buttons are looked up by member name on the shared UI object
 * and created when absent.
 */
import { ActivityHallStyle, FunctionOpenType, VQActivityPos } from "../../../../message/enums";
import {
  cornerColumn,
  ActivityBtn,
  type GatedEntrance,
  type UI_Entrance,
} from "../../../../res/ui/VQMainFunction";
import { VQActivityFastTbl, VQActivityPosExtensionTbl } from "../../../tbl";
import { EntranceFrom } from "../../../VQDefines";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import {
  ActivityProxyBase,
  KaiFuQingDianProxy,
  NuHaiXunZongProxy,
  VQGeneralEntrance,
} from "./entranceProxy/activityProxies";
import {
  VQBattlePassLoginDayProxy as LoginDay,
  VQBattlePassTanBaoProxy as TanBao,
  VQBattlePassXunBaoProxy as XunBao,
} from "./entranceProxy/battlePassProxies";

import {
  BonusVoucherProxy,
  BossTowerProxy,
  RelicsExploreProxy,
} from "./entranceProxy/featureProxies";
import { type EntranceParams, EntranceProxyBase } from "./entranceProxy/EntranceProxyBase";
import { FirstRechargeProxy } from "./entranceProxy/FirstRechargeProxy";
import { MarketProxy } from "./entranceProxy/MarketProxy";
import { PushGiftProxy } from "./entranceProxy/PushGiftProxy";
import { GambleStoneProxy } from "./entranceProxy/GambleStoneProxy";
import { VQEntranceIcon } from "./VQEntranceIcon";

/** `VQActivityfast.parenttype` */
const CAMP_ICONS = 2;
/** Icons made in one turn. */
const ICONS_A_STEP = 4;

/**
 * Lets the three pass classes share one table and one loop, as long as each accepts the
 * constructor arguments of the login pass.
 */
type PassProxy = new (...args: ConstructorParameters<typeof LoginDay>) => EntranceProxyBase;

/**
 * What a caller gives to add an activity; the button, its dot and the display condition are filled
 * in by `addActivityData`.
 */
export interface ActivityIcon extends Pick<
  EntranceParams,
  "btnName" | "openType" | "reddotName" | "hallType"
> {
  /** The activity position. */
  key: number | string;
}

/** The icons of a function area: those of features, and on the camp site those of activities. */
export class VQMainFunctionEntrance extends VQEntranceIcon<UI_Entrance> {
  /** The general activities of the camp site that have no icon yet: there are many. */
  private readonly waiting: VQActivityFastTbl[] = [];

  /**
   * The order matters: activities with a proxy of their own are registered before the queue is
   * worked off, because `makeIcons` skips keys that are already taken.
   */
  constructor(ui: UI_Entrance, from: EntranceFrom) {
    super(ui, from);
    const { Activity, BossWanted, RelicsExplore, FirstRecharge, GambleStone } = FunctionOpenType;
    const red = VQReddotConst;
    this._addToProxyMap(BonusVoucherProxy, {
      key: "bonusVoucher",
      btn: ui.m_bonusVoucher,
      openType: Activity,
      isBeside: true,
    });
    this._addToProxyMap(BossTowerProxy, {
      key: "bossTower",
      btn: ui.m_bossTower,
      openType: BossWanted,
      reddotName: red.bossTower,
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
      reddotName: red.firstRecharge,
    });
    // Shared by the entries below that are registered in every area but meant for the camp site
    // alone.
    const condition = () => from === EntranceFrom.MainCampsite;
    this._addToProxyMap(EntranceProxyBase, {
      key: "recharge",
      btn: ui.m_recharge,
      openType: FirstRecharge,
      reddotName: red.recharge,
      leadsTo: "VQRechargeView",
      condition,
    });
    this._addToProxyMap(PushGiftProxy, {
      key: "pushGift",
      btn: ui.m_pushGift,
      reddotName: red.pushGift,
      leadsTo: "VQPushGiftPackView",
      condition,
    });
    // `leadsTo` takes a number here, where the entries above give a view name.
    this._addToProxyMap(GambleStoneProxy, {
      key: "gambleStone",
      btn: ui.m_gambleStone,
      openType: GambleStone,
      reddotName: red.gambleStone,
      leadsTo: 1237,
    });
    if (from !== EntranceFrom.MainCampsite) {
      // The explore button's speed stands in the lowest place there.
      const { bottom, width, gap } = cornerColumn;
      // Raises the corner by one icon and its gap: with a bottom of 10, a width of 80 and a gap of
      // 6 it moves to 96.
      ui.m_corner.set({ bottom: bottom + width + gap });
      ui.m_btn_market.visible = false;
      return;
    }
    const opening = { key: VQActivityPos.KaiFuQingDian2026LB };
    this.addActivityData({ ...opening, openType: Activity }, KaiFuQingDianProxy);
    const seaTrail = { key: VQActivityPos.NuHaiXunZong };
    this.addActivityData({ ...seaTrail, openType: Activity }, NuHaiXunZongProxy);
    const passes: [string, PassProxy, string?][] = [
      ["登录令", LoginDay, red.battlePassLoginDay],
      ["探宝令", TanBao, red.battlePassTanBao],
      ["寻宝令", XunBao, red.battlePassXunBao],
    ];
    for (const [btnName, proxy, reddotName] of passes) {
      // These buttons are keyed by the pass name instead of a position number, but are found or
      // made in the same way.
      const btn = this.activityButton(`m_${btnName}`);
      this._addToProxyMap(proxy, { key: btnName, btn, btnName, reddotName });
    }
    this._addToProxyMap(MarketProxy, { key: "market", btn: ui.m_btn_market });
    // Only the rows are stored now; building a button for each would make the constructor slow.
    this.waiting.push(...VQActivityFastTbl.getArrByType(CAMP_ICONS));
  }

  /** Makes the icons that `onEnable` would make in one go. */
  stepsAhead(): (() => void)[] {
    // Rounded up so that a remainder gets a step: ten rows give three steps, of 4, 4 and 2 icons.
    const count = Math.ceil(this.waiting.length / ICONS_A_STEP);
    // A step takes whatever heads the queue when it runs, not fixed rows, so one that runs after
    // `onEnable` finds nothing left and does no harm.
    return Array.from({ length: count }, () => () => this.makeIcons(ICONS_A_STEP));
  }

  override onEnable(): void {
    // Whatever the steps have not made yet is made before the base class enables, so that these
    // proxies are registered by then. On a later enable the queue is already empty.
    this.makeIcons(this.waiting.length);
    super.onEnable();
  }

  /** A position's button is made once, hidden until its proxy shows it. */
  getActiveBtn(pos: number): GatedEntrance {
    return this.activityButton(`m_${pos}`);
  }

  private makeIcons(count: number): void {
    // Rows leave the queue as they are taken, including those skipped below, so none is handled
    // twice.
    for (const row of this.waiting.splice(0, count)) {
      // Keys are stored as strings, hence the conversion; a position that already has a special
      // proxy keeps it and gets no general one.
      if (this._proxyMap.has(String(row.function))) continue;
      this.addActivityData(
        {
          key: row.function,
          btnName: row.namedesc,
          openType: row.functionOpen,
          hallType: row.params?.[0],
        },
        VQGeneralEntrance,
      );
    }
  }

  private activityButton(name: string): GatedEntrance {
    // The name is put together at run time, so the member is read reflectively and its type has to
    // be declared.
    const held: GatedEntrance | undefined = Reflect.get(this._ui, name);
    if (held) return held;
    const button = ActivityBtn.with({ visible: false }).create();
    // Registering the button under its name is what lets the next call for that name return it
    // instead of adding a second one.
    this._ui.addMember(name, button);
    return this._ui.m_activitiesGroup.addChild(button.set({ name }));
  }

  /**
   * The key must be numeric even when given as a string, since it names the button and finds the
   * table row: "12" leads to `m_12`. An empty name falls back to the position table and then to an
   * empty text, while the hall type falls back only when it is null or undefined, so 0 is kept.
   */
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
