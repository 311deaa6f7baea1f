/** The browser build of the package. Its main entry needs the `global` of Node. */
declare module 'sockjs-client/dist/sockjs.min.js' {
  export { default } from 'sockjs-client'
}
