/** What the guild's screens share. */
import { component, group, loader, type UI, UIButton } from "../../../../engine";
import { chosenName, heading, lines, note, playerHead } from "../VQCommon";

export const PACKAGE = "VQGuild";
export const LIST = { inset: -6, padding: 6, gap: 14, virtual: true } as const;

/** A guild's banner, filled by `showLogo`. The crest is a third of the way up the cloth. */
export const GuildLogo = component(
  PACKAGE,
  "GuildLogo",
  group(
    { width: 132, height: 132, opaque: true },
    { m_flag: loader("", { inset: 0 }), m_sign: loader("", { x: 0, y: 0 }) },
  ),
  UIButton,
);
export type GuildLogo = UI<typeof GuildLogo>;
export const logo = (side: number) => GuildLogo.with({ width: side, height: side });

/** Its frame may reach beyond it. */
export const head = (side: number) => playerHead(side).with({ margin: [0, 20, 0, 8] });

export const who = () =>
  lines({
    m_name: heading("", chosenName),
    m_power: note("战力 {power}"),
    m_note: note("", { maxHeight: 42 }),
  });
