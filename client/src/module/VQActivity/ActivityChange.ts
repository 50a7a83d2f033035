/** What `ACTIVITY_DATA_CHANGE` tells of. */
export enum ActivityChange {
  Init = 0,
  DataChanged = 1,
  Add = 2,
  Remove = 3,
}
