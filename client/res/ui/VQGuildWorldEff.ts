/** What shows how a fight on the guild map has ended. */
import { component, controller, stack, transition, type UI } from "../../../engine";
import { banner } from "./VQCommon";

/** `m_c1`: 0 won, 4 lost, between them what else can come of it. */
export const GWFightResultEff = component(
  "VQGuildWorldEff",
  "GWFightResultEff",
  stack(
    { width: 520, height: 140, touchable: false },
    {
      won: banner("胜利", "win", { width: 520, zoom: 0.6 }).shownOn("m_c1", 0),
      taken: banner("到手", "reward", { width: 520, zoom: 0.6 }).shownOn("m_c1", 1, 2, 3),
      lost: banner("失败", "lose", { width: 520, zoom: 0.6 }).shownOn("m_c1", 4),
      m_c1: controller(5),
      m_t0: transition([
        { target: "won", duration: 0.3, from: { alpha: 0, scale: 0.4 }, ease: "backOut" },
        { target: "lost", duration: 0.3, from: { alpha: 0, scale: 0.4 }, ease: "backOut" },
        { target: "taken", duration: 0.3, from: { alpha: 0, scale: 0.4 }, ease: "backOut" },
        { at: 1.6, label: "end" },
      ]),
    },
  ),
);
export type GWFightResultEff = UI<typeof GWFightResultEff>;
