/** The button that floats over every screen while letters of a team wait. */
import { component, controller, stack, type UI, UIButton } from "../../../engine";
import { part, reddot, sign } from "./VQCommon";

export const TeamInviteBtn = component(
  "VQTeamBtn",
  "TeamInviteBtn",
  stack(
    // Partly beyond the screen's edge, it leaves the rows of the windows below it free.
    { width: 84, height: 112 },
    {
      ground: part("medal", { left: -28, width: 112, height: 112 }),
      team: sign("team", 64, { left: -4, centerY: 0 }).shownOn("m_state", 0, 1),
      challenge: sign("invitation", 64, { left: -4, centerY: 0 }).shownOn("m_state", 2),
      rally: sign("guild", 64, { left: -4, centerY: 0 }).shownOn("m_state", 3),
      m_red: reddot("count"),
      /** Whose letters they are: 2 is the challenge of all towns, 3 a rally of the guild. */
      m_state: controller(4),
    },
  ),
  UIButton,
);
export type TeamInviteBtn = UI<typeof TeamInviteBtn>;
