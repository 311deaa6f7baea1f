/**
 * Runs in the page, and in the oldest web views, too: starts the one build for this web view, and brings back what gets lost
 * on the way. It is a file since web hosts may forbid inline scripts.
 */
;(function () {
  var builds = document.currentScript.dataset

  function load(file, type, lost) {
    var script = document.createElement('script')
    script.src = file
    script.type = type
    script.onerror = lost
    return document.body.appendChild(script)
  }

  function start(lost) {
    // The page names the recent files itself, so that they come early. Asked for again, they don't run a second time.
    if (CSS.supports(builds.condition)) load(builds.recent, 'module', lost)
    else load(builds.polyfills, '', lost).onload = startOld
  }

  function startOld() {
    var files = builds.old.split(' ').map(function (file) {
      return System.import(file)
    })
    Promise.all(files).catch(loadAnew)
  }

  /** Some web views remember a loss until the page itself loads anew. Where that was in vain, the web host gets a rest. */
  function loadAnew() {
    setTimeout(reload, performance.navigation.type === 1 ? 5000 : 1000)
  }

  function reload() {
    fetch(location.href, { cache: 'no-store' }).then(function (reply) {
      // The app's own code asks for lost files, too.
      var hasStarted = document.getElementById('app').firstChild
      if (hasStarted) return
      if (reply.ok) location.reload()
      else loadAnew()
    }, loadAnew)
  }

  // Asked at once, WebKit would tell of the same loss again.
  start(function () {
    setTimeout(start, 1000, loadAnew)
  })
})()
