/** To the shell, a page that comes with such a status has loaded. */
export function isErrorStatus(httpStatus: number): boolean {
  return httpStatus >= 400;
}
