import { zvCfg } from "../../cfg/zvCfg";
import { game } from "../game";
import { table } from "./accessor";
import { loadSheet, type SheetData } from "./loadSheet";
import * as tbl from "./rows/config";

export class ErrorCodeTbl extends table(tbl.Errorcord, "id") {}

export class VQGamenoticeTbl extends table(tbl.VQGamenotice, "id") {}

export class VQServerGroupTbl extends table(tbl.VQServerGroup, "groupID") {}

export class VQServerListTbl extends table(tbl.VQServerList, "id") {
  /** As the login names it. */
  static getSvrName(svrId = game.GameSocketManager?.selectServerID ?? 0): string {
    const column = `name${zvCfg.serverNameScheme}` as "name1";
    return VQServerListTbl.getCfg(svrId)?.[column] ?? `${svrId}服`;
  }
}

export class VQSoundTbl extends table(tbl.VQSound, "id") {}

/** The sheets that the login needs before the container is there, and the file of each. */
export const CONFIG_FILES = {
  Errorcord: "config/errorcord.json",
  VQGamenotice: "config/VQ_gamenotice.json",
  VQServerGroup: "config/VQ_serverGroup.json",
  VQServerList: "config/VQ_serverList.json",
  VQSound: "config/VQ_sound.json",
} as const;

/** Fills one of them from its parsed file. */
export function loadConfigSheet(name: keyof typeof CONFIG_FILES, rows: SheetData): void {
  const accessors = {
    Errorcord: ErrorCodeTbl,
    VQGamenotice: VQGamenoticeTbl,
    VQServerGroup: VQServerGroupTbl,
    VQServerList: VQServerListTbl,
    VQSound: VQSoundTbl,
  };
  loadSheet(name, accessors[name], rows);
}
