import { NodeEvent } from "../display/NodeEvent";

/** What texts and inputs raise. */
export const TextEvent = {
  /** With the `href` of the tapped link. */
  LINK: "link",
  /** The player has changed an input's text; a change by code raises nothing. */
  CHANGED: NodeEvent.CHANGED,
  FOCUS: "focus",
  BLUR: "blur",
  /** The enter key, in an input of one line. */
  SUBMIT: "submit",
} as const;
