import type { GuildLogo } from "../../../../res/ui/VQGuild";
import { VQGuildMgr } from "../VQGuildMgr";

/** Where the sign lies on the cloth: a share of its side. */
const SIGN = { x: 0.26, y: 0.17, side: 0.48 };

export function showLogo(cell: GuildLogo, logo: number | string): void {
  const [flag, sign] = VQGuildMgr.ins.getLogo(Number(logo));
  cell.m_flag.icon = flag;
  placeSign(cell, sign, SIGN);
}

/** One of the two alone, to choose from. */
export function showLogoPart(cell: GuildLogo, picture: string, kind: "flag" | "sign"): void {
  cell.m_flag.icon = kind === "flag" ? picture : "";
  placeSign(cell, kind === "sign" ? picture : "", { x: 0, y: 0, side: 1 });
}

function placeSign({ m_sign, width }: GuildLogo, icon: string, spot: typeof SIGN): void {
  const side = width * spot.side;
  m_sign.set({ icon, x: width * spot.x, y: width * spot.y, width: side, height: side });
}
