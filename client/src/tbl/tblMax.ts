/** The row classes of all sheets, each under its sheet's name. */
export * as tbl from "./rows/index";
export { Base } from "./Base";
