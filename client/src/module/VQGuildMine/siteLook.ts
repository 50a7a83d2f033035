/** What the windows of a site show of it. */
import type { OtherUnionMine, unionMine } from "../../../message/vq/unionWorks";
import { mineArt } from "../../../res/ui/VQGuildMine";
import { JOINT_SITE } from "../../manager/DataCenter/rules/guildMine";

export type Site = unionMine | OtherUnionMine;

const NAMES = ["浅坑", "深井", "老矿脉", "山门合挖"];
const LAST_PICTURE = 3;

export const siteName = ({ type }: Pick<Site, "type">): string => NAMES[type - 1] ?? "矿";

/** The joint site, the mountain's gate, has the richest of the pictures. */
export const sitePicture = ({ type }: Pick<Site, "type">): string =>
  mineArt(`mine${type === JOINT_SITE ? LAST_PICTURE : type}.png`);
