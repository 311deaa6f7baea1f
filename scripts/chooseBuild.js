/**
 * Runs in the page, also in the oldest web views. Starts the build that fits the web view, and retries files that fail to load.
 * This is a file of its own because web hosts may forbid inline scripts.
 */
;(function () {
  var builds = document.currentScript.dataset

  function load(file, type, onError) {
    var script = document.createElement('script')
    script.src = file
    script.type = type
    script.onerror = onError
    return document.body.appendChild(script)
  }

  function start(onError) {
    // The page has script tags for these files too, so that they load early. A module never runs twice.
    if (CSS.supports(builds.condition)) load(builds.recent, 'module', onError)
    else load(builds.polyfills, '', onError).onload = startOld
  }

  function startOld() {
    var files = builds.old.split(' ').map(function (file) {
      return System.import(file)
    })
    Promise.all(files).catch(reloadLater)
  }

  /** Some web views remember that a file failed until the page is reloaded. After a first reload, waits longer for the next. */
  function reloadLater() {
    setTimeout(reload, performance.navigation.type === 1 ? 5000 : 1000)
  }

  function reload() {
    fetch(location.href, { cache: 'no-store' }).then(function (reply) {
      // Once the app has started, its own code retries files.
      var hasStarted = document.getElementById('app').firstChild
      if (hasStarted) return
      if (reply.ok) location.reload()
      else reloadLater()
    }, reloadLater)
  }

  // Wait first: an immediate retry would fail in WebKit without a request.
  start(function () {
    setTimeout(start, 1000, reloadLater)
  })
})()
