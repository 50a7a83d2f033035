import { eShopType, FunctionOpenType, ShopTypeEm, VQModuleEm } from "../../../message/enums";
import { enumBlackboard } from "../../manager/DataCenter";
import { VQReddotConst } from "../VQReddot/VQReddotConst";

export interface Tab {
  shop: eShopType;
  opens: FunctionOpenType;
  reddot: string;
  /** `VQModule.id`: the purse shows all that the shop takes. */
  module: number;
  /** Set once the shop has been looked at in this run: its dot, one of `DAILY_DOTS`, calls no more until the next day. */
  read?: enumBlackboard;
}

/** The shops for points. */
export const TABS: Record<ShopTypeEm, Tab> = {
  [ShopTypeEm.GuildShop]: {
    shop: eShopType.union,
    opens: FunctionOpenType.Guild,
    reddot: VQReddotConst.guildShop,
    module: 432,
    read: enumBlackboard.GuildShopReadState,
  },
  [ShopTypeEm.AreanShop]: {
    shop: eShopType.jinjichang,
    opens: FunctionOpenType.Arena,
    reddot: VQReddotConst.playArenaCommonShop,
    module: 30,
    read: enumBlackboard.ArenaShopReadState,
  },
  [ShopTypeEm.GongFu]: {
    shop: eShopType.gongfu,
    opens: FunctionOpenType.GongFu,
    reddot: VQReddotConst.playGongFuShop,
    module: 40,
  },
  [ShopTypeEm.HQ]: {
    shop: eShopType.horcrux,
    opens: FunctionOpenType.Horcrux,
    reddot: VQReddotConst.horcruxShop,
    module: VQModuleEm.VQHQShop,
  },
  [ShopTypeEm.Ladder]: {
    shop: eShopType.ladder,
    opens: FunctionOpenType.Ladder,
    reddot: VQReddotConst.playLadderShop,
    module: 39,
  },
  [ShopTypeEm.ArenaCross]: {
    shop: eShopType.arenaCross,
    opens: FunctionOpenType.EliteArena,
    reddot: VQReddotConst.playArenaCrossShop,
    module: 130,
    read: enumBlackboard.ArenaCrossShopReadState,
  },
  [ShopTypeEm.Rogue]: {
    shop: eShopType.rogue,
    opens: FunctionOpenType.Rogue,
    reddot: VQReddotConst.playRogueShop,
    module: 43,
  },
};
