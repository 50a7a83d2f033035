import { zvCfg } from "../../cfg/zvCfg";
import { game } from "../game";
import { table } from "./accessor";
import * as tbl from "./rows/config";

export class ErrorCodeTbl extends table(tbl.Errorcord, "id") {}

export class VQGamenoticeTbl extends table(tbl.VQGamenotice, "id") {}

export class VQServerGroupTbl extends table(tbl.VQServerGroup, "groupID") {}

/** `name1` to `name15` */
const NAME_SCHEMES = 15;

export class VQServerListTbl extends table(tbl.VQServerList, "id") {
  /** The servers of the other towns have numbers in later blocks of this size. */
  static readonly TOWN_BLOCK = 10_000;

  /** As the login names it; each other town has a scheme of names of its own. */
  static getSvrName(svrId = game.GameSocketManager?.selectServerID ?? 0): string {
    const { TOWN_BLOCK } = VQServerListTbl;
    const town = Math.floor(svrId / TOWN_BLOCK);
    const scheme = ((zvCfg.serverNameScheme - 1 + town) % NAME_SCHEMES) + 1;
    const row = VQServerListTbl.getCfg(svrId % TOWN_BLOCK);
    return row?.[`name${scheme}` as "name1"] ?? `${svrId}服`;
  }
}

export class VQSoundTbl extends table(tbl.VQSound, "id") {}

/** Sheets that the login needs before the container is there: each is served as a file of its own, too. */
export const CONFIG_FILES = {
  Errorcord: "config/errorcord.json",
  VQGamenotice: "config/VQ_gamenotice.json",
  VQServerGroup: "config/VQ_serverGroup.json",
  VQServerList: "config/VQ_serverList.json",
} as const;
