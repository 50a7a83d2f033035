/** The button that floats over every screen while letters of a team wait. */
import { component, controller, stack, type UI, UIButton } from "../../../engine";
import { part, reddot, sign } from "./VQCommon";

export const TeamInviteBtn = component(
  "VQTeamBtn",
  "TeamInviteBtn",
  stack(
    { width: 120, height: 120 },
    {
      ground: part("medal", { inset: 0 }),
      team: sign("team", 76).shownOn("m_state", 0, 1),
      challenge: sign("invitation", 76).shownOn("m_state", 2),
      m_red: reddot("count"),
      /** Whose letters they are: 2 is the challenge of all towns. */
      m_state: controller(3),
    },
  ),
  UIButton,
);
export type TeamInviteBtn = UI<typeof TeamInviteBtn>;
