import type { ServerInfo } from "../../../message/loginService";

/** A group of the server choice. */
export interface voPrecinctGroupData {
  /** The group's label. */
  svrName: string;
  oneArr: ServerInfo[];
}
