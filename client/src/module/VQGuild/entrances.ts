/** What the guild's page leads to. A feature adds its line. */
import type { SignKey } from "../../../../art/things";
import { ShopTypeEm } from "../../../message/enums";
import { DataCenter } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";

/**
 * Only `title`, `sign` and `view` are required. `enter` decides from the optional fields how the
 * view is reached.
 */
export interface GuildEntrance {
  title: string;
  sign: SignKey;
  view: UIInfo;
  /** Where the view does not simply open. */
  open?: () => void;
  /** The row of `VQGamePanel` that leads there, where it opens later than the guild. */
  panel?: number;
  /**
   * Left out where nothing calls for attention, as with the ranking and the diary.
   */
  red?: string;
}

/** Rows of `VQGamePanel`. */
const WONDERS = 1264;
/**
 * These numbers must match the table's row ids, since `JumpView.jump` gets them as they are.
 */
const TRIAL = 1268;

const views = UINameConst;
const red = VQReddotConst;

/**
 * `openGifts` and `openGuildShop` can be named here ahead of their definitions because function
 * declarations are hoisted; as arrow constants they would fail while the module loads.
 */
export const entrances: readonly GuildEntrance[] = [
  { title: "大厅", sign: "leader", view: views.VQGuildHallView, red: red.guildApply },
  { title: "签到", sign: "signIn", view: views.VQGuildSignInView, red: red.guildSignIn },
  {
    title: "礼物",
    sign: "gift",
    view: views.VQGuildGiftMainView,
    open: openGifts,
    red: red.guildGift,
  },
  {
    title: "商店",
    sign: "shop",
    view: views.VQRedeemShopView,
    open: openGuildShop,
    red: red.guildShop,
  },
  { title: "互助", sign: "help", view: views.VQGuildHelpMainView, red: red.guildHelp },
  { title: "团任务", sign: "tasks", view: views.VQGuildTaskMainView, red: red.guildTask },
  { title: "捐献", sign: "donate", view: views.VQGuildDonateView, red: red.guildDonate },
  { title: "练功", sign: "attack", view: views.VQGuildMasterView, red: red.guildMaster },
  { title: "科技", sign: "science", view: views.VQGuildTechnologyMainView, red: red.guildScience },
  { title: "团矿", sign: "mine", view: views.VQGuildMineView, red: red.guildMine },
  {
    title: "奇观",
    sign: "wonder",
    view: views.VQGuildWonderView,
    panel: WONDERS,
    red: red.guildWonderSkill,
  },
  { title: "团首领", sign: "boss", view: views.VQGuildBossMainView, red: red.guildBoss },
  {
    title: "团试炼",
    sign: "trial",
    view: views.VQQinLingMainView,
    panel: TRIAL,
    red: red.guildTrial,
  },
  { title: "团内排行", sign: "ranking", view: views.VQGuildRankMainView },
  { title: "冠名", sign: "badge", view: views.VQGuildSameNameView, red: red.guildSameName },
  { title: "团志", sign: "diary", view: views.VQGuildLogView },
];

/**
 * `open` wins over `panel`, and `panel` over `view`. The shop runs its own function, the wonders
 * jump to 1264, and the hall, having neither, opens its view with the scaling animation. An
 * entrance with both would never use its `panel`.
 */
export function enter({ view, open, panel }: GuildEntrance): void {
  if (open) open();
  else if (panel) JumpView.jump(panel);
  else FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
}

export function openGuildShop(): void {
  // Needs its own function because the shop view is told by its arguments which shop to show.
  FGUIManager.ins.createOrOpenPanel2(views.VQRedeemShopView, {
    args: [ShopTypeEm.GuildShop, true],
  });
}

export function openGifts(): void {
  // While the gifts are locked the player gets a notice and nothing below runs, so the entry is
  // reported only when the window is really asked for.
  if (!VQGuildSLGDataMgr.ins.checkGiftOpenState()) return FloatEffect.upItems("解锁迷雾后开启");
  // The gift window is opened by event, not through the panel manager.
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GUILD_GIFT_MAIN_VIEW, [true, 0, 0]);
  DataCenter.ShuShuClient("探宝团", "探宝团礼物", "通过探宝团UI界面进入礼物界面", "");
}

declare module "../../manager/E" {
  interface Payloads {
    /**
     * The event can also close the window, with `opens` false; the other two may then be left out.
     */
    [EventName.VQ_OPEN_OR_CLOSE_GUILD_GIFT_MAIN_VIEW]: [
      opens: boolean,
      page?: number,
      animation?: number,
    ];
  }
}
